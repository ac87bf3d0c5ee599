#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Colour.h"
#include "engine/math/Vector.h"
#include "engine/time/DateTime.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// Small static helpers of the whole game: texts, curves, plane geometry, files, the real-time clock.
// Those that need cameras and canvases stand in LayoutUtils.h.
class Utils
{
public:
    // ---- Texts (UtilsText.cpp)
    // The translation; the key itself when there is none.
    static std::string Localize(std::string_view key);
    // Fills "[0]", "[1]" … one after the other, also inside earlier replacements.
    static std::string Localize(std::string_view key, std::span<const std::string> replacements);
    static std::string Localize(std::string_view key, std::initializer_list<std::string> replacements)
    {
        return Localize(key, std::span(replacements.begin(), replacements.size()));
    }
    static std::string TryLocalize(std::string_view key, std::string_view noKeyText);
    static bool CanLocalize(std::string_view key);
    static std::string FirstLetterToUpper(std::string_view text);
    static std::string ToUpper(std::string_view text);
    static std::string NumberFormat(int number);
    static std::string NumberFormat(float number);
    static std::string SecondsToMinutesString(int seconds);
    static std::string SecondsToString(int seconds);
    static void TimeSpanConvert(TimeSpan span, int& days, int& hours, int& minutes, float& seconds);
    static std::string ArrayToStringList(std::span<const std::string> list, std::string_view separator = ",");
    static std::string ToRGBHex(const Colour& colour);
    static int ToByte(float f);
    static std::string IntToRomanNumerals(int number);
    // Loose on purpose: any name that contains a listed word is refused.
    static bool PossiblyContainsBadWords(std::string_view name);
    static std::span<const std::string_view> BadWords();
    static std::string GetHierachy(const SceneObject& object, const SceneObject* parent = nullptr);

    // ---- Curves from 0 to 1 (UtilsCurves.cpp)
    static float Smooth01(float i);
    static float Smooth01(float i, float p);
    static float Spring01(float i);
    static float ReverseSpring01(float i);
    static float Pinch01(float t, float pinch = 1);
    static float ReversePinch01(float t, float pinch = 1);
    static float PingPong01(float t);
    static float PingPongPinch01(float t, float pinch = 1);
    static float PingPongSmooth01(float t);
    static float PingPongBounce01(float t);
    static float LinearProximity(float delta, float range = 1, float outputScale = 1);
    static float PolarizedLinearProximity(float delta, float range = 1, float outputScale = 1);
    static Vector2 PolarizedLinearProximity(Vector2 delta, float range = 1, float outputScale = 1);
    static Vector2 LinearProximity(Vector2 delta, float range = 1, float outputScale = 1);

    // ---- Numbers and plane geometry (UtilsCurves.cpp)
    static double Repeat(double value, double length);
    static int Mod(int value, int modulus);
    static Vector3 Vector3Clamp(const Vector3& value, const Vector3& min, const Vector3& max);
    static Vector2 Bezier(Vector2 pt1, Vector2 pt2, Vector2 pt3, float t);
    // Bends to the left of the direction of travel for a positive swing.
    static Vector2 Swing(Vector2 pt1, Vector2 pt3, float swing, float t);
    static Vector3 SwingV3(const Vector3& pt1, const Vector3& pt3, float swing, float t);
    // Degrees; 0 points up, 90 to the left.
    static float ZAngle(const Vector3& direction);
    static Vector3 FromZAngle(float degrees);

    static void SetLayerRecursively(SceneObject& object, int layer);
    static void SetLayerRecursively(SceneObject& object, std::string_view layer);

    // ---- Files (UtilsFiles.cpp)
    static bool DestroyDirectory(const std::string& path);
    // Replaces the destination. Refused when one folder is, or lies in, the other.
    static bool CopyDirectoryContents(const std::string& source, const std::string& destination);
    // Never over a file that exists.
    static void BatchChangeFileType(const std::string& path, const std::string& from, const std::string& to);
    static void EnsureDirectory(const std::string& path);

    // Seconds since the start: goes on while the game is paused or scaled and while the machine sleeps.
    static double realtimeSinceStartup();
};

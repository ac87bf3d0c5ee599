#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class Camera;

// Turns the player's fingers in a village into touches on objects, pans, flicks and zooms. An object
// under the finger gets these operations by name; it needs only those that it cares for:
//
//     TouchStart(GameInputControl*)  it may decline by SkipThisObject: the next one below is asked
//     CanDrag(GameInputControl*)     the finger moves away; it may answer by ObjectIsDraggable
//     Drag(), StopDrag()             each frame of a drag, and its end
//     TakeBack()                     the player thinks better of the drag, which then ends
//     Tap()                          touched and let go on the spot
class GameInputControl : public Component
{
public:
    void SkipThisObject() { m_skipObject = true; }
    void ObjectIsDraggable() { m_touchInfo.objectDrag = true; }
    static bool IsAsking(const Component& touched); // whether it may have this touch
    // What an object of the island does on being touched waits until the finger lifts on the spot: who drags the view
    // from there wants nothing of it. Without a touch it happens at once.
    static void WhenTapped(const Component& touched, std::function<void()> answer);
    // The point of the world under the finger, as the camera of the screen sees it. A picture of the world that
    // leads the touch sees it elsewhere.
    static Vector2 FingerInWorld(const Camera& camera);
    bool HoldsSomething() const { return m_touchInfo.objectDrag; }
    bool IsDragging() const { return m_touchInfo.isActive && !m_touchInfo.isTap; } // somebody, something or the view
    bool IsAnswerDue() const { return !m_touchInfo.answers.empty(); }              // should the finger lift on the spot
    // Ends the running touch without a glide. One that hasn't left its spot counts as a tap.
    void CancelInput();
    // As if the finger had not come down.
    void TakeBack();

    void BeginTouch(Vector2 position);
    void MoveTouch(Vector2 position, Vector2 movement);
    void EndTouch(Vector2 movement);

    void Update() override;
    static std::span<const Field> Fields();

protected:
    struct Answer
    {
        Ref<const Component> from;
        std::function<void()> give;
    };
    struct TouchInfo
    {
        Vector2 touchLoc;
        Vector2 lastLoc;
        Vector2 lastDelta;
        Ref<SceneObject> objectHit;
        float atEdge = 0; // seconds that somebody has been held there
        bool isTap = false;
        bool isActive = false;
        bool isUI = false;
        bool objectDrag = false;
        std::vector<Answer> answers;
    };
    void Tell(const char* operation);
    static inline std::optional<Vector2> s_fingerInPicture;

    float m_dragThreshold = 40; // pixels along either axis
    std::string m_worldMask = "Default";
    TouchInfo m_touchInfo;
    bool m_skipObject = false;

private:
    void TouchWorld(Vector2 position);
    static inline GameInputControl* s_asking = nullptr;
    static inline const SceneObject* s_asked = nullptr;
    void ScrollAtEdge(Vector2 position);

    std::string m_worldNotMask = "NotMain";
    std::string m_uiMask = "UI";
    int m_finger = 0; // that leads
};

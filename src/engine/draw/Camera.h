#pragma once
#include "engine/core/SceneObject.h"

class KeptPicture;
class RenderTarget;

// An orthographic view of the world onto the screen or into a picture.
class Camera final : public Component
{
public:
    float halfHeight = 360;          // world units from the centre to the upper edge
    uint32_t mask = ~0u;             // layers that it draws
    std::vector<std::string> layers; // the same by name, for scene files; read when it wakes
    // Layers whose picture is kept from frame to frame, so that only what has changed is drawn. They lie
    // behind the others that the camera draws, and fill its view. None: everything is drawn each time.
    std::vector<std::string> keptLayers;
    int order = 0; // cameras draw in this order, later ones on top
    Colour background = Colour::Clear();
    bool clears = false;                  // fills its view with the background first
    Rect viewport{0, 0, 1, 1};            // part of the screen
    std::shared_ptr<RenderTarget> target; // none: the screen
    std::shared_ptr<KeptPicture> kept;

    float Aspect() const;
    Rect PixelRect() const; // on the screen or target, in pixels, origin bottom left
    Rect WorldRect() const;
    Vector2 ScreenToWorld(Vector2 pixels) const;
    Vector2 WorldToScreen(Vector2 world) const;
    Vector2 ViewportToWorld(Vector2 part) const;
    Vector2 WorldToViewport(Vector2 world) const;
    bool Draws(int layer) const;

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    // Enabled cameras in drawing order.
    static std::vector<Camera*> All();
    // The camera of the object named "Main Camera", else the first.
    static Camera* Main();

    static std::span<const Field> Fields();
};

// Size of the window, or of the picture when there is none, in pixels.
class Screen
{
public:
    static Vector2 Size() { return s_size; }
    static void SetSize(Vector2 size) { s_size = size; }
    static float Dpi() { return s_dpi; }
    static void SetDpi(float dpi) { s_dpi = dpi; }

private:
    static inline Vector2 s_size{1280, 720};
    static inline float s_dpi = 96;
};

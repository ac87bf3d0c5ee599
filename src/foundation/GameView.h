#pragma once
#include "engine/core/Component.h"

#include <string>

class GameScreen;
class TransparencyGroup;

// A panel of a full screen. It builds its content from a template when its screen comes up and throws
// it away afterwards; one with a group of its own keeps the content that stands below it.
class GameView : public Component
{
public:
    void Activate(GameScreen& screen);
    void Deactivate();
    void Show();
    void Hide();
    bool Active() const { return m_active; }

    void OnEnable() override;
    static std::span<const Field> Fields();

protected:
    virtual void OnInit() {} // when it is first on
    virtual void OnActivate() {}
    virtual void OnDeactivate() {}
    virtual void OnShow() {}
    virtual void OnHide() {}

    std::string m_gameViewPrefab; // a template's name
    Ref<TransparencyGroup> m_canvasGroup;
    Ref<SceneObject> m_gameView; // made from the template
    Ref<GameScreen> m_control;

private:
    bool m_initialised = false;
    bool m_active = false;
};

/*
 * Brings a panel up and down together with its screen. Activate makes the content from the
 * template, fits it to the panel and tells the derived class; Deactivate destroys it again.
 * Between the two, Show and Hide merely switch the object on and off, and they do nothing while
 * the panel isn't active.
 */
#include "foundation/GameView.h"

#include "engine/core/Scenes.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/TransparencyGroup.h"
#include "foundation/GameScreen.h"

REGISTER_COMPONENT(GameView);

std::span<const Field> GameView::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameView, "template", m_gameViewPrefab),
        FIELD(GameView, "group", m_canvasGroup),
    };
    return fields;
}

void GameView::OnEnable()
{
    // The exchange returns the old value, so only the first enabling runs OnInit and switches the
    // panel off.
    if (std::exchange(m_initialised, true))
        return;
    OnInit();
    Object().SetActive(false);
}

void GameView::Activate(GameScreen& screen)
{
    const bool makesContent = !m_canvasGroup && !m_gameViewPrefab.empty();
    if (makesContent && (m_gameView = Scenes::Instantiate(m_gameViewPrefab, &Object())))
        m_gameView->SetPosition(Object().Position());
    Object().SetActive(true);
    m_control = screen;
    m_active = true;
    LayoutRect* content = m_gameView ? LayoutRect::On(*m_gameView) : nullptr;
    // The content takes over anchors and size only if both it and the panel have a layout.
    if (const LayoutRect* own = LayoutRect::On(Object()); content && own)
    {
        content->SetAnchors(own->AnchorMin(), own->AnchorMax());
        content->SetSizeDelta(own->SizeDelta());
    }
    OnActivate();
}

void GameView::Deactivate()
{
    if (m_gameView)
        m_gameView->Destroy();
    m_gameView.Clear();
    m_active = false;
    // The derived class is told while the object is still on, but Active already answers false.
    OnDeactivate();
    Object().SetActive(false);
}

void GameView::Show()
{
    if (!m_active)
        return;
    Object().SetActive(true);
    OnShow();
}

void GameView::Hide()
{
    if (!m_active)
        return;
    Object().SetActive(false);
    OnHide();
}

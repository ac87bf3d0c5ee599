// The thought bubble above a villager's head: one icon at a time.
#include "villagers/Villager.h"

#include "engine/animation/StateMachine.h"
#include "engine/draw/SpriteRenderer.h"

// Opens at once if the animator rests closed. Otherwise the bubble on show is closed first and a
// routine opens the next one once the animation has ended.
void Villager::ShowBubble(const std::string& spriteId, float time)
{
    if (!m_infoBubbleAnimator)
        return;
    if (m_infoBubbleAnimator->IsInState("Closed") && !m_infoBubbleAnimator->GetBool("Open"))
    {
        SetBubbleIcon(spriteId);
        m_bubbleTimer = time;
        m_infoBubbleAnimator->SetBool("Open", true);
        return;
    }
    // This also stops a routine that still waits, so of several quick calls the last one wins.
    CloseBubble();
    m_bubbleWaitClosing = StartRoutine(BubbleWaitForClose(spriteId));
}

// The id is taken by value, as the routine outlives the call that started it.
Routine Villager::BubbleWaitForClose(std::string spriteId)
{
    while (m_infoBubbleAnimator && !m_infoBubbleAnimator->GetBool("Open") && !m_infoBubbleAnimator->IsInState("Closed"))
        co_await NextFrame();
    if (!m_infoBubbleAnimator)
        co_return;
    SetBubbleIcon(spriteId);
    m_bubbleTimer = usualBubbleTime;
    m_infoBubbleAnimator->SetBool("Open", true);
}

void Villager::CloseBubble()
{
    // Must stop too, or the waiting routine would open the bubble again.
    m_bubbleWaitClosing.Stop();
    if (m_infoBubbleAnimator)
        m_infoBubbleAnimator->SetBool("Open", false);
    m_bubbleTimer = 0;
}

void Villager::SetBubbleIcon(const std::string& spriteId)
{
    m_infoBubbleCurrent = spriteId;
    if (m_infoBubbleSprite)
        m_infoBubbleSprite->sprite = "InfoBubble-" + spriteId;
}

bool Villager::IsShowingBubble() const { return m_infoBubbleAnimator && m_infoBubbleAnimator->IsInState("Opened"); }

bool Villager::IsBubbleOpen(std::string_view icon) const
{
    // The icon's name stays after closing, so the flag has to be asked as well.
    return m_infoBubbleCurrent == icon && m_infoBubbleAnimator && m_infoBubbleAnimator->GetBool("Open");
}

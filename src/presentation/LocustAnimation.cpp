/*
 * Picks the animation and the mirroring of the swarm from the villager's direction and whether it
 * moves. Update compares both with what it saw last and touches the animator and figure only on a
 * change, taking the new look from a table indexed by direction. Until the first change the swarm
 * shows what Start played.
 */
#include "engine/animation/StateMachine.h"
#include "engine/figure/FigureRenderer.h"
#include "villagers/VillagerAnimationController.h"

// Turns a swarm of locusts the way that the villager flies who it is for the game.
class LocustAnimation final : public Component
{
public:
    void Start() override { m_animator->Play("Idle1"); }
    void Update() override
    {
        const int direction = m_villagerController->MovingDirection();
        const bool isMoving = m_villagerController->IsMoving();
        if (direction == m_moveDirection && isMoving == m_isMoving)
            return;
        m_moveDirection = direction;
        m_isMoving = isMoving;
        // A direction outside the table is remembered but leaves the last look as it is; the next
        // valid one counts as a change again.
        if (direction < 0 || direction >= static_cast<int>(std::size(looks)))
            return;
        const Look& look = looks[direction];
        m_animator->Play(isMoving ? look.moving : look.standing);
        m_figure->flipX = look.isFlipped;
    }
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {
            FIELD(LocustAnimation, "figure", m_figure),
            FIELD(LocustAnimation, "animator", m_animator),
            FIELD(LocustAnimation, "villagerController", m_villagerController),
        };
        return fields;
    }

private:
    // Two animations and their mirroring serve four directions: moving with direction 2 plays
    // "Front" flipped, with direction 1 the same unflipped.
    struct Look
    {
        const char* moving;
        const char* standing;
        bool isFlipped;
    };
    // By the villager's direction: up-left, down-left, down-right, up-right
    static constexpr Look looks[] = {{"Back", "Idle2", true}, {"Front", "Idle1", false}, {"Front", "Idle1", true}, {"Back", "Idle2", false}};

    Ref<FigureRenderer> m_figure;
    Ref<StateMachine> m_animator;
    Ref<VillagerAnimationController> m_villagerController;
    int m_moveDirection = -1;
    bool m_isMoving = false;
};

REGISTER_COMPONENT(LocustAnimation);

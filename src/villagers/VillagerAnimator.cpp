/*
 * Turns numbers, layer weights and an age, which the setters merely store, into a clip that plays
 * on the figure's pose. Drive does the work: Choose picks a clip by special animation, pastime or
 * gait, Variant may swap it for one with a longer name, and then speed, layers and the look of age
 * follow. Questions about the playing clip go through Current, which runs Drive first so that the
 * answer fits the latest values. Asking can therefore start a pastime or use up a pending skip.
 */
#include "villagers/VillagerAnimator.h"

#include "engine/figure/FigureRenderer.h"

REGISTER_COMPONENT(VillagerAnimator);

namespace
{
// Same order as the Parameter enum, for the index that Find returns goes straight into m_values.
constexpr std::string_view ParameterNames[] = {
    "SpecialAnimation", "FacingDirection", "MovingDirection", "Sick", "Running", "XSpeed", "YSpeed", "Speed"};

// What somebody does who waits, one after the other.
constexpr std::string_view Pastimes[] = {"look_around", "stretch", "look_around", "shrug"};

constexpr Colour WhiteHair{0.93f, 0.93f, 0.92f};
constexpr float BeardAge = 17;
constexpr float GreyAge = 44;
constexpr float CaneAge = 53;
constexpr float WhiteAge = 60;

struct Gait
{
    bool moves, runs, sick;
    std::string_view front, back;
};
// Exactly one row fits each state, as runs counts only for somebody who moves. A figure without
// the back clip gets the front one, and without that the plain walk or idle.
constexpr Gait Gaits[] = {
    {true, true, false, "run", "run_up"},
    {true, true, true, "run", "run_up"},
    {true, false, true, "walk_sick", "walk_sick_up"},
    {true, false, false, "walk", "walk_up"},
    {false, false, true, "idle_sick", "idle_up"},
    {false, false, false, "idle", "idle_up"},
};

// Direction codes run round from up-left: 0 and 3 look up.
bool IsUp(float direction) { return direction == 0 || direction == 3; }

constexpr std::string_view Laden = ".laden";

// Whoever carries something keeps one hand free for a hammer or a cane.
bool NeedsTool(const FigureData& figure, const FigureClip& clip)
{
    return std::ranges::find(clip.switches, figure.FindSlot("Tool"), &FigureSwitch::slot) != clip.switches.end();
}
}

int VillagerAnimator::Find(std::string_view parameter)
{
    const auto found = std::ranges::find(ParameterNames, parameter);
    return found == std::end(ParameterNames) ? -1 : static_cast<int>(found - std::begin(ParameterNames));
}

void VillagerAnimator::SetFloat(std::string_view parameter, float value)
{
    if (const int index = Find(parameter); index >= 0)
        m_values[index] = value;
}

float VillagerAnimator::GetFloat(std::string_view parameter) const
{
    const int index = Find(parameter);
    return index >= 0 ? m_values[index] : 0;
}

// The wish waits for the next Choose that gets past the special animations; there it is granted or
// dropped.
void VillagerAnimator::SetTrigger(std::string_view trigger)
{
    if (trigger == "Random")
        m_wantsPastime = true;
}

void VillagerAnimator::SetLayerWeight(int layer, float weight)
{
    if (layer >= 0 && layer < static_cast<int>(m_layers.size()))
        m_layers[layer] = weight;
}

void VillagerAnimator::SetOverrides(std::string_view name)
{
    m_overrides = name;
}

bool VillagerAnimator::IsMoving() const
{
    return std::abs(m_values[XSpeed]) > 0.1f || std::abs(m_values[YSpeed]) > 0.1f;
}

const FigureClip* VillagerAnimator::Choose(const FigureData& figure, double now)
{
    const bool moves = IsMoving();
    // Somebody who walks is judged by the way of the body, somebody who stands by the look.
    const bool up = !m_alwaysFromFront && IsUp(m_values[moves ? MovingDirection : FacingDirection]);
    // Number 0 is no special animation. An action without a clip for this side returns null, and
    // Drive then leaves the pose as it was. With m_alwaysFromFront, a clip of another view is
    // passed over and the choice goes on below.
    if (const int special = static_cast<int>(m_values[SpecialAnimation]))
        if (const FigureAction* action = figure.FindAction(special))
            if (const FigureClip* clip = up ? action->back : action->front; !m_alwaysFromFront || !clip || clip->view == 0)
                return clip;

    const bool waits = !moves && m_values[Sick] == 0 && !up;
    // The exchange comes first, so a wish is used up even while walking or during another pastime,
    // not saved for later.
    if (std::exchange(m_wantsPastime, false) && waits && now >= m_pastimeEnd)
    {
        m_pastime = (m_pastime + 1) % static_cast<int>(std::size(Pastimes));
        if (const FigureClip* clip = figure.FindClip(Pastimes[m_pastime]))
            m_pastimeEnd = now + clip->length;
    }
    if (waits && now < m_pastimeEnd)
        return figure.FindClip(Pastimes[m_pastime]);
    // Walking off, falling ill or turning away ends a pastime for good; it isn't resumed
    // afterwards.
    m_pastimeEnd = 0;

    for (const Gait& gait : Gaits)
        if (gait.moves == moves && (!moves || gait.runs == (m_values[Running] != 0)) && gait.sick == (m_values[Sick] != 0))
        {
            // Creatures that only look like villagers to the rules have fewer clips.
            const FigureClip* clip = up ? figure.FindClip(gait.back) : nullptr;
            clip = clip ? clip : figure.FindClip(gait.front);
            return clip ? clip : figure.FindClip(moves ? "walk" : "idle");
        }
    return nullptr;
}

void VillagerAnimator::ShowAge(FigurePose& pose)
{
    m_shownAge = m_age;
    pose.SetSlotHidden("Beard", m_age < BeardAge);
    // At 52 this is (52 - 44) / 16, half white; up to 44 it stays 0, from 60 on 1.
    const float white = std::clamp((m_age - GreyAge) / (WhiteAge - GreyAge), 0.0f, 1.0f);
    for (const std::string_view slot : {"Hair_Front", "Hair_Behind", "Hair_Back", "Beard"})
        pose.SetSlotDye(slot, WhiteHair, white);
}

// The first match wins, and a missing clip leads on to the next: without overrides, a laden
// villager of 60 gets the laden clip if there is one, else the old one.
const FigureClip* VillagerAnimator::Variant(const FigureData& figure, const FigureClip& clip) const
{
    if (!m_overrides.empty())
        if (const FigureClip* other = figure.FindClip(clip.name + "." + m_overrides))
            return other;
    if (m_layers[1] > 0)
        if (const FigureClip* other = figure.FindClip(clip.name + std::string(Laden)))
            return other;
    if (m_age >= CaneAge)
        if (const FigureClip* other = figure.FindClip(clip.name + ".old"))
            return other;
    return &clip;
}

void VillagerAnimator::Drive(FigurePose& pose, double now)
{
    const FigureData& figure = pose.Figure();
    const FigureClip* clip = Choose(figure, now);
    if (!clip)
        return;
    clip = Variant(figure, *clip);
    pose.Play(*clip, now);
    // Legs keep pace with the ground; whoever stands works at the usual speed.
    const bool walks = IsMoving() && m_values[SpecialAnimation] == 0;
    // A Speed of 1.1 is used as it is, while 0.3 is raised to 0.4, so that slow steps don't nearly
    // freeze the clip.
    pose.SetSpeed(walks ? std::clamp(m_values[Speed], 0.4f, 1.8f) : 1, now);
    // Clips for the laden move both hands themselves.
    pose.SetLayer(1, NeedsTool(figure, *clip) ? "carry_beside" : "carry", clip->name.ends_with(Laden) ? 0 : m_layers[1]);
    pose.SetLayer(2, "carry_high", m_layers[2]);
    if (m_shownAge != m_age)
        ShowAge(pose);
    // Used once; it is kept for later if Drive returned early for want of a clip.
    if (m_ahead > 0)
        pose.Skip(std::exchange(m_ahead, 0.0f));
}

const FigureClip* VillagerAnimator::Current()
{
    FigureRenderer* renderer = Object().Get<FigureRenderer>();
    FigurePose* pose = renderer ? renderer->Pose() : nullptr;
    if (!pose)
        return nullptr;
    Drive(*pose, renderer->Now());
    return pose->Playing();
}

bool VillagerAnimator::FacesAway()
{
    const FigureClip* clip = Current();
    return clip && clip->view != 0;
}

const std::string& VillagerAnimator::ClipName()
{
    // Lasts beyond the call, since a reference to it is returned.
    static const std::string none;
    const FigureClip* clip = Current();
    return clip ? clip->name : none;
}

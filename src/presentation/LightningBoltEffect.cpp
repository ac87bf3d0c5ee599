/*
 * Builds a jagged bolt as linked pieces and turns them into a mesh of flat quads. Rebuild starts
 * from one straight piece, splits every piece in each pass, and lists the pieces with PutInOrder
 * so that the next pass and the later steps can walk them. RandomizeAll then moves the joints
 * aside and has SetupMesh write the corners. Update only repeats that last part, so a bolt
 * flickers without changing its branches, while Begin, SetSource and SetTarget build a new shape.
 */
#include "presentation/LightningBoltEffect.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/time/Time.h"

REGISTER_COMPONENT(LightningBoltEffect);

namespace
{
// With a branch at every split, one pass more would be more corners than a mesh can have.
constexpr int mostPasses = 8;

// A direction of length 1 at right angles to the given one: {5, 0} gives {0, -1}.
Vector2 Across(Vector2 direction)
{
    const Vector2 n = direction.Normalized();
    return {n.y, -n.x};
}

int Count(const LightningBoltEffect::Segment* chain)
{
    int count = 0;
    for (; chain; chain = chain->next)
        ++count;
    return count;
}
}

void LightningBoltEffect::Begin(const Vector3& source, const Vector3& target, const Colour& colour, const LightningShape& shape)
{
    // Each bolt gets a seed of its own, so bolts begun one after another differ.
    static unsigned next = 0;
    m_chance.seed(++next);
    m_source = source;
    m_target = target;
    m_colour = colour;
    m_shape = shape;
    Rebuild();
}

void LightningBoltEffect::SetSource(const Vector3& source)
{
    m_source = source;
    Rebuild();
}

void LightningBoltEffect::SetTarget(const Vector3& target)
{
    m_target = target;
    Rebuild();
}

// ---- The shape

void LightningBoltEffect::Rebuild()
{
    // The corners already contain the source's x and y, so the object stays at 0, 0; otherwise the
    // source would count twice.
    Object().SetPosition({0, 0, m_source.z});
    m_segments.clear();
    m_order.clear();
    Segment* first = &m_segments.emplace_back();
    first->span = m_target - m_source;
    PutInOrder(first, nullptr);
    // A pass makes at most three pieces of one. Eight passes give up to 6561 pieces with 26244
    // corners, which 16-bit indices can reach; nine would give 78732.
    for (int pass = 0; pass < std::min(m_shape.splitDepth, mostPasses); ++pass)
    {
        for (Segment* segment : m_order)
            Split(*segment);
        if (first->previous)
            first = first->previous;
        m_order.clear();
        PutInOrder(first, nullptr);
    }
    RandomizeAll();
}

// The part before the new joint becomes a piece of its own, and perhaps a branch leaves the joint.
void LightningBoltEffect::Split(Segment& segment)
{
    // The old piece stays as the second half and keeps its end, so branches that leave that end
    // remain right.
    Segment& before = m_segments.emplace_back();
    before.brightness = segment.brightness;
    before.span = segment.span * Chance(0.4f, 0.6f);
    before.previous = segment.previous;
    before.next = &segment;
    if (Segment* previous = segment.previous)
    {
        // The first piece of a branch is not its predecessor's next but one of its branches, so
        // the link to replace must be looked for.
        const auto branch = std::ranges::find(previous->branches, &segment);
        (branch == previous->branches.end() ? previous->next : *branch) = &before;
    }
    segment.previous = &before;
    segment.span = segment.span - before.span;

    if (Chance(0, 1) >= m_shape.branchingChance)
        return;
    const float side = Chance(0, 1) < 0.5f ? -1.0f : 1.0f;
    Segment& branch = m_segments.emplace_back();
    branch.previous = &before;
    branch.brightness = before.brightness / 2;
    // Uses the span that is left after the cut. With halves of 5 along x, the branch goes 1.25
    // along and about 0.94 to one side.
    branch.span = (segment.span + Across(segment.span) * (side * 0.75f * before.span.Length())) * 0.25f;
    before.branches.push_back(&branch);
}

// Joints sway the more the nearer they are to the target; branches sway little.
void LightningBoltEffect::PutInOrder(Segment* chain, const Segment* leaves)
{
    const int length = leaves ? leaves->section + Count(leaves) : Count(chain);
    int section = 0;
    for (Segment* segment = chain; segment; segment = segment->next)
    {
        segment->isBranch = leaves != nullptr;
        segment->section = leaves ? 0 : section++;
        // In a main line of 8 pieces the first gets 0.56 and the last 1. A branch that leaves the
        // main line gets 0.56 too, as its section is 0.
        segment->sway = 0.5f + 0.5f * static_cast<float>(segment->section + 1) / static_cast<float>(length);
        // Needs the predecessor's place, so a piece must be handled before its successors and
        // branches.
        segment->rest = segment->span + (segment->previous ? segment->previous->rest : Vector2{});
        m_order.push_back(segment);
        for (Segment* branch : segment->branches)
            PutInOrder(branch, segment);
    }
}

// ---- What is seen

void LightningBoltEffect::RandomizeAll()
{
    const float furthest = m_shape.intensity * Distance(m_source, m_target);
    // Half of the old offset at most is carried over, so repeated jumps stay within the furthest
    // distance. Fainter branches keep less.
    for (Segment* segment : m_order)
        if (segment->next || segment->isBranch)
            segment->offset = (segment->offset + Across(segment->span) * Chance(-furthest, furthest)) * (0.5f * segment->brightness);
        else
            segment->offset = {}; // ends at the target
    SetupMesh();
}

void LightningBoltEffect::SetupMesh()
{
    MeshRenderer* mesh = Object().Get<MeshRenderer>();
    if (!mesh)
        return;
    mesh->vertices.clear();
    mesh->indices.clear();
    // One sideways direction serves the whole bolt, so neighbouring pieces meet in the same two
    // corners and leave no gap.
    const Vector2 side = Across(m_target - m_source) * m_shape.lineSize;
    for (const Segment* segment : m_order)
    {
        const Colour colour = Colour{1, 1, 1, segment->brightness} * m_colour;
        const auto first = static_cast<uint16_t>(mesh->vertices.size());
        float along = 0;
        for (const Vector2 end : {m_source + segment->StartPoint(), m_source + segment->EndPoint()})
        {
            mesh->vertices.push_back({end - side, {0, along}, colour});
            mesh->vertices.push_back({end + side, {1, along}, colour});
            along = 1;
        }
        for (const int corner : {0, 2, 1, 2, 3, 1})
            mesh->indices.push_back(static_cast<uint16_t>(first + corner));
    }
}

void LightningBoltEffect::Update()
{
    const float passed = Time::DeltaTime();
    // Counts down the bolt's own copy of the shape, so a new source or target does not prolong its
    // life.
    if (m_shape.lifeTime > 0 && (m_shape.lifeTime -= passed) <= 0)
        return Object().Destroy();
    if (!m_shape.autoRandomize || (m_untilJump -= passed) >= 0)
        return;
    m_untilJump = m_shape.autoRandomizeTime;
    RandomizeAll();
}

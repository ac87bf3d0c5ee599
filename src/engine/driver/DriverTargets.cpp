/*
 * Turns a script's target, which is a point such as 320,180, a text in quotes or an object's name,
 * into a place on the screen, and tells what stands in the way of a touch there. AnyPointOf
 * chooses the reading; interface objects then go through their canvas's camera, and world objects
 * through a camera that draws their layer. PointOf also demands that the place is on the screen.
 * The questions about reach and cover repeat the same lookup at each call, so their answers hold
 * only for the present frame. The hooks letsThrough and dropAt may be unset, and the code tests
 * for that.
 */
#include "engine/driver/DriverTargets.h"

#include "engine/core/Layers.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/driver/Driver.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceEvents.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/TransparencyGroup.h"

#include <algorithm>
#include <charconv>

namespace
{
// A script's line can't hold another one: there, a space stands for the end of a line.
bool SameText(std::string_view a, std::string_view b)
{
    // Taking the letter as unsigned keeps bytes above 127 from reaching tolower as negative
    // numbers, for which it is undefined.
    const auto plain = [](unsigned char letter) { return letter == '\n' ? ' ' : std::tolower(letter); };
    return std::ranges::equal(a, b, {}, plain, plain);
}

std::vector<Label*> VisibleLabels()
{
    std::vector<Label*> labels;
    for (Label* label : FindAll<Label>())
        if (label->IsActiveAndEnabled() && Canvas::Of(label->Object()) && TransparencyGroup::At(label->Object()).opacity > 0)
            labels.push_back(label);
    return labels;
}

std::vector<Label*> LabelsWith(std::string_view text)
{
    std::vector<Label*> labels = VisibleLabels();
    std::erase_if(labels, [text](const Label* label) { return !SameText(TextLayout::WithoutMarkUp(label->Text()), text); });
    return labels;
}

// What can be scrolled into view, and what stands in the world, may be out of sight.
bool MustFit(const Label& label)
{
    return !label.Text().empty() && !label.Object().GetInParents<Mask>() && !Canvas::Of(label.Object())->Root().inWorld;
}

Vector2 PointOf(const LayoutRect& rectangle)
{
    const Rect bounds = rectangle.WorldBounds();
    return Canvas::Of(rectangle.Object())->ViewCamera().WorldToScreen(bounds.Centre());
}

// What takes a touch on the interface there, or none.
const SceneObject* TakerAt(Vector2 screen)
{
    const auto hits = InterfaceEvents::HitsAt(screen);
    return hits.empty() ? nullptr : hits.front().object;
}

Vector2 PointOfText(std::string_view text)
{
    if (const std::optional<Vector2> place = Driver::PlaceOfText(text))
        return *place;
    const std::vector<Label*> labels = LabelsWith(text);
    if (labels.empty())
        throw Driver::Failure(fmt::format("nothing on the screen says \"{}\"", text));
    // Of several the one that a touch reaches.
    for (const Label* label : labels)
    {
        const Vector2 point = PointOf(label->Rectangle());
        // A caption hangs below the button that takes its touch, so the label is compared with the
        // taker's branch. If no label passes, the first one's point is given all the same.
        if (const SceneObject* taker = TakerAt(point); taker && label->Object().IsBelow(*taker))
            return point;
    }
    return PointOf(labels.front()->Rectangle());
}

const Camera& CameraOf(const SceneObject& object)
{
    for (const Camera* camera : Camera::All())
        if (!camera->target && camera->Draws(object.layer))
            return *camera;
    throw Driver::Failure(fmt::format("no camera shows {}", object.name));
}

// Whether a touch there gets past the interface.
bool ReachesWorld(Vector2 screen)
{
    // No hit at all counts as reaching the world; while letsThrough is unset, any hit stops the
    // touch.
    return std::ranges::all_of(InterfaceEvents::HitsAt(screen), [](const auto& hit) { return DriverTargets::letsThrough && DriverTargets::letsThrough(*hit.object); });
}

// In the world, the middle first.
std::vector<Vector2> SpotsIn(const Rect& area)
{
    // Makes 25 spots, row by row. In an area from 0,0 to 10,10 they begin with 5,5, then 3,5 and
    // 7,5 and 1.5,5 and 8.5,5, and go on with the row at 3.
    static constexpr float parts[] = {0.5f, 0.3f, 0.7f, 0.15f, 0.85f};
    std::vector<Vector2> spots;
    for (const float y : parts)
        for (const float x : parts)
            spots.push_back({area.x + area.width * x, area.y + area.height * y});
    return spots;
}

// A spot where a touch reaches the object and nothing that stands in front of it.
std::optional<Vector2> FreePointOf(const BoxCollider& box)
{
    const Camera& camera = CameraOf(box.Object());
    for (const Vector2 world : SpotsIn(box.WorldRect()))
    {
        // Only boxes on the object's own layer compete here, and the front one must be this very
        // box.
        const auto boxes = BoxCollider::At(world, Layers::Mask(box.Object().layer));
        if (!boxes.empty() && boxes.front() == &box && ReachesWorld(camera.WorldToScreen(world)))
            return camera.WorldToScreen(world);
    }
    return std::nullopt;
}

Vector2 PointOfObject(SceneObject& object)
{
    if (const LayoutRect* rectangle = object.Get<LayoutRect>(); rectangle && Canvas::Of(object))
        return PointOf(*rectangle);
    const Camera& camera = CameraOf(object);
    const BoxCollider* box = object.Get<BoxCollider>();
    // A box that is hidden at all its spots still gives its centre, so a place from here doesn't
    // prove that a touch arrives; IsCovered answers that.
    return box ? FreePointOf(*box).value_or(camera.WorldToScreen(box->WorldRect().Centre())) : camera.WorldToScreen(object.Position());
}

// Of what hangs at the finger.
DriverTargets::Drop DropNow(std::string_view dragged, std::string_view target)
{
    // OnTarget also stands for a question that doesn't apply: no dropAt, or one of the two not in
    // the world. Past this check FindObject is known to find both.
    if (!DriverTargets::dropAt || !DriverTargets::PlaceOf(dragged) || !DriverTargets::PlaceOf(target))
        return DriverTargets::Drop::OnTarget;
    const SceneObject& aim = *Driver::FindObject(target);
    return DriverTargets::dropAt(*Driver::FindObject(dragged), aim, CameraOf(aim).ScreenToWorld(Input::PointerPosition()));
}

std::optional<Vector2> ReadPoint(std::string_view text)
{
    Vector2 point;
    const char* end = text.data() + text.size();
    const auto x = std::from_chars(text.data(), end, point.x);
    // Takes "320,180" but not "320,180px", which leaves letters over, nor "320, 180", as
    // from_chars skips no blanks. The test against end must come before the comma is read.
    if (x.ec != std::errc() || x.ptr == end || *x.ptr != ',')
        return std::nullopt;
    const auto y = std::from_chars(x.ptr + 1, end, point.y);
    return y.ec == std::errc() && y.ptr == end ? std::optional(point) : std::nullopt;
}
}

Vector2 DriverTargets::AnyPointOf(std::string_view target)
{
    if (const std::optional<Vector2> read = ReadPoint(target))
        return *read;
    // The last character is dropped unseen, so a text has to come with its closing quote.
    if (target.starts_with('"'))
        return PointOfText(target.substr(1, target.size() - 2));
    if (SceneObject* object = Driver::FindObject(target))
        return PointOfObject(*object);
    throw Driver::Failure(fmt::format("there is no \"{}\"", target));
}

Vector2 DriverTargets::PointOf(std::string_view target)
{
    const Vector2 point = AnyPointOf(target);
    if (!Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(point))
        throw Driver::Failure(fmt::format("{} is out of sight, at {:.0f},{:.0f}", target, point.x, point.y));
    return point;
}

// True for a named interface object that is fully transparent or has nothing at its point to take
// a touch. If something else takes the touch, that is for IsCovered to tell; points, texts, world
// objects and unknown names give false.
bool DriverTargets::IsOutOfReach(std::string_view target)
{
    const bool isName = !target.starts_with('"') && !ReadPoint(target);
    SceneObject* object = isName ? Driver::FindObject(target) : nullptr;
    return object && Canvas::Of(*object) && (TransparencyGroup::At(*object).opacity <= 0 || !TakerAt(PointOfObject(*object)));
}

std::string DriverTargets::HinderedBy(std::string_view target, Vector2 point)
{
    for (const auto& hit : PlaceOf(target) ? InterfaceEvents::HitsAt(point) : std::vector<InterfaceEvents::Hit>())
        if (!letsThrough || !letsThrough(*hit.object))
            return TakerOf(point);
    return {};
}

std::string DriverTargets::TakerOf(Vector2 point)
{
    std::string path;
    // Climbs from the taker to the root and puts each parent in front: a Close inside a Panel at
    // the root gives "Panel/Close".
    for (const SceneObject* object = TakerAt(point); object; object = object->Parent())
        path = path.empty() ? object->name : fmt::format("{}/{}", object->name, path);
    return path;
}

bool DriverTargets::IsCovered(std::string_view target)
{
    // Here there is no scene object to compare with a taker, so only the count of input blockers
    // can tell.
    if (ReadPoint(target) || (target.starts_with('"') && Driver::PlaceOfText(target.substr(1, target.size() - 2))))
        return InputBlocker::Count() > 0;
    if (target.starts_with('"'))
    {
        const std::vector<Label*> labels = LabelsWith(target.substr(1, target.size() - 2));
        return !labels.empty() && std::ranges::none_of(labels, [](const Label* label) {
            // The leading colons pick the helper that takes a rectangle; the function of the same
            // name in DriverTargets would hide it.
            const SceneObject* taker = TakerAt(::PointOf(label->Rectangle()));
            return !taker || label->Object().IsBelow(*taker);
        });
    }
    SceneObject* object = Driver::FindObject(target);
    if (!object)
        return false;
    if (!Canvas::Of(*object))
    {
        // Somebody or something that walks may stand before it.
        const BoxCollider* box = object->Get<BoxCollider>();
        return box ? !FreePointOf(*box) : !ReachesWorld(PointOfObject(*object));
    }
    const SceneObject* taker = TakerAt(PointOfObject(*object));
    // A taker among the object's own parents or children doesn't cover it, only one from another
    // branch does.
    return taker && !object->IsBelow(*taker) && !taker->IsBelow(*object);
}

Vector2 DriverTargets::FreeSpot()
{
    const auto isFree = [](Vector2 point) {
        return !TakerAt(point) && std::ranges::none_of(Camera::All(), [point](const Camera* camera) {
            return !camera->target && !BoxCollider::At(camera->ScreenToWorld(point), ~0u).empty();
        });
    };
    static constexpr float parts[] = {0.5f, 0.45f, 0.55f, 0.4f, 0.6f, 0.35f, 0.65f};
    for (const float y : parts)
        for (const float x : parts)
            if (const Vector2 point{Screen::Size().x * x, Screen::Size().y * y}; isFree(point))
                return point;
    // With all 49 spots taken the middle is given nevertheless, so a caller can't rely on the spot
    // being free.
    return Screen::Size() / 2;
}

std::string DriverTargets::Misfits()
{
    std::vector<std::string> misfits;
    for (Label* label : VisibleLabels())
    {
        if (!MustFit(*label))
            continue;
        constexpr float tolerance = 1;
        const Vector2 text = label->Layout().Size(), box = label->Rectangle().Size();
        const Camera& camera = Canvas::Of(label->Object())->ViewCamera();
        // Only the part that the text can fill is held against the screen's edges, so a wide box
        // with a short text may reach past them. The text is taken as centred in its box.
        const Rect place = Rect::FromCentre(label->Rectangle().WorldBounds().Centre(), Vector2{std::min(text.x, box.x), std::min(text.y, box.y)} * Vector2(label->Object().Scale()));
        const Vector2 low = camera.WorldToScreen({place.Left(), place.Bottom()}), high = camera.WorldToScreen({place.Right(), place.Top()});
        const bool isOnScreen = low.x > -tolerance && low.y > -tolerance && high.x < Screen::Size().x + tolerance && high.y < Screen::Size().y + tolerance;
        // Shrunk as far as it may, and cut off nevertheless.
        const std::vector<TextLayout::Glyph>& letters = label->Layout().Glyphs();
        // A last glyph that is an ellipsis shows the cut, unless the label's own text ends with
        // one.
        const bool isCut = label->style.overflow == TextOverflow::Shrink && !letters.empty() && letters.back().character == 0x2026 && !label->Text().ends_with("…");
        if (isCut || !isOnScreen || text.x > box.x + tolerance || text.y > box.y + tolerance)
            misfits.push_back(fmt::format("{}/{}", label->Object().Parent() ? label->Object().Parent()->name : "", label->Object().name));
    }
    return misfits.empty() ? "none" : fmt::format("{}", fmt::join(misfits, ", "));
}

std::string DriverTargets::SmallPrint()
{
    constexpr float smallest = 17.99f; // canvas units
    std::vector<std::string> small;
    // A size of 24 at scale 0.7 is 16.8 and gets listed; 36 at 0.5 is 18 and passes, since the
    // limit lies a hair lower to bear rounding. The absolute value serves mirrored labels.
    for (Label* label : VisibleLabels())
        if (const float size = label->Layout().FontSize() * std::abs(label->Object().Scale().x); !label->Text().empty() && size < smallest)
            small.push_back(fmt::format("{}/{} {:.1f}", label->Object().Parent() ? label->Object().Parent()->name : "", label->Object().name, size));
    return small.empty() ? "none" : fmt::format("{}", fmt::join(small, ", "));
}

// Empty for all but a known object outside the canvases, so HinderedBy, DropNow and PlaceOfWorld
// use it to test whether a target stands in the world. It throws if no camera shows the object.
std::optional<Vector2> DriverTargets::PlaceOf(std::string_view target)
{
    const bool isName = !target.starts_with('"') && !ReadPoint(target);
    const SceneObject* object = isName ? Driver::FindObject(target) : nullptr;
    return object && !Canvas::Of(*object) ? std::optional(CameraOf(*object).WorldToScreen(object->Position())) : std::nullopt;
}

std::optional<Vector2> DriverTargets::PlaceOfWorld(std::string_view target)
{
    // This is where the world's origin falls on the screen, so it shifts with the camera but not
    // when the target walks.
    return PlaceOf(target) ? std::optional(CameraOf(*Driver::FindObject(target)).WorldToScreen({})) : std::nullopt;
}

// Searches only if a drop at the pointer's present position would be PastSomebody or OnPasserBy.
// Smaller Drop values count as surer, so the order of that enum matters, and Elsewhere is refused
// whatever its value. Of equal spots the first in SpotsIn wins. An empty answer means that no
// search was needed or possible, or that no spot on the screen beats the present one.
std::optional<Vector2> DriverTargets::SurerPlaceToDrop(std::string_view dragged, std::string_view target)
{
    Drop surest = DropNow(dragged, target);
    const BoxCollider* box = surest == Drop::PastSomebody || surest == Drop::OnPasserBy ? Driver::FindObject(target)->Get<BoxCollider>() : nullptr;
    std::optional<Vector2> place;
    if (!box)
        return place;
    const Camera& camera = CameraOf(box->Object());
    for (const Vector2 spot : SpotsIn(box->WorldRect()))
        if (const Drop drop = dropAt(*Driver::FindObject(dragged), box->Object(), spot);
            drop < surest && drop != Drop::Elsewhere && Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(camera.WorldToScreen(spot)))
        {
            surest = drop;
            place = camera.WorldToScreen(spot);
        }
    return place;
}

bool DriverTargets::IsPasserByBelow(std::string_view dragged, std::string_view target)
{
    return DropNow(dragged, target) == Drop::OnPasserBy;
}

int DriverTargets::CountTexts(std::string_view text)
{
    // The place that Driver knows adds one at most: with two labels the count is 3. Labels beyond
    // the screen's edge count too.
    return static_cast<int>(LabelsWith(text).size()) + Driver::PlaceOfText(text).has_value();
}

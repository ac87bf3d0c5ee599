/*
 * Shows the prizes of the necklace wheel as cards in a row that slides past. Enabling the row
 * throws away its old cards and makes one for each prize of GetPreviewSpin. Update then alternates
 * between a pause and a slide, both counted in unscaled seconds, and PlaceCards works out each
 * position anew from m_inView and the progress of the slide. A card borrows its sprite while it is
 * enabled and gives it back when disabled.
 */
#include "villagers/WheelSpinPreviews.h"

#include "engine/core/Scenes.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/Utils.h"
#include "villagers/WheelSpinController.h"

REGISTER_COMPONENT(WheelSpinPreview);
REGISTER_COMPONENT(WheelSpinPreviews);

std::span<const Field> WheelSpinPreview::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WheelSpinPreview, "stone", m_stone),
        FIELD(WheelSpinPreview, "title", m_title),
        FIELD(WheelSpinPreview, "info", m_info),
    };
    return fields;
}

std::span<const Field> WheelSpinPreviews::Fields()
{
    static constexpr Field fields[] = {FIELD(WheelSpinPreviews, "card", m_card)};
    return fields;
}

// ---- A card

void WheelSpinPreview::Setup(std::shared_ptr<const WheelModifierDefinition> prize)
{
    m_prize = std::move(prize);
    if (!m_prize)
        return;
    const std::string& id = m_prize->mod;
    if (m_stone)
        m_stone->ShowSprite(AssetLoader::GetSprite(WheelSpinController::PictureOfPrize(*m_prize), this));
    SetText(m_title, WheelSpinController::NameOfPrize(id));
    SetText(m_info, Utils::Localize(id + "_desc"));
}

// Fetches the sprite again that OnDisable gave back; before the first Setup there is no prize and
// nothing happens.
void WheelSpinPreview::OnEnable() { Setup(m_prize); }

void WheelSpinPreview::OnDisable()
{
    // The image lets go of the sprite before the loader takes it back, so it doesn't keep showing
    // a returned asset.
    if (m_stone)
        m_stone->SetSprite(SpriteRef());
    AssetLoader::ReturnAsset(this);
}

// ---- All of them

void WheelSpinPreviews::OnEnable()
{
    for (const Ref<LayoutRect>& card : m_cards)
        if (card)
            card->Object().Destroy();
    m_cards.clear();
    m_inView = 0;
    m_pause = 3;
    m_slide = 0;
    for (const auto& prize : WheelSpinController::GetPreviewSpin())
    {
        SceneObject* card = Scenes::Instantiate(m_card, &Object());
        WheelSpinPreview* preview = card ? card->Get<WheelSpinPreview>() : nullptr;
        if (!preview)
            return;
        card->name = fmt::format("spin_preview_{:02}", m_cards.size());
        preview->Setup(prize);
        m_cards.push_back(&card->GetOrAdd<LayoutRect>());
    }
    PlaceCards(0);
}

void WheelSpinPreviews::Update()
{
    // With two cards PlaceCards would put the other one at -1, to the left, and a slide would
    // bring an empty place into view.
    if (m_cards.size() < 3)
        return;
    const float seconds = Time::UnscaledDeltaTime();
    if (m_slide > 0)
    {
        // Stopping at exactly 0 lets the next line notice the end once. The card that has just
        // arrived becomes the one in view in the same frame in which the offset falls back to 0,
        // so nothing jumps.
        m_slide = std::max(m_slide - seconds, 0.0f);
        if (m_slide == 0)
            m_inView = (m_inView + 1) % static_cast<int>(m_cards.size());
    }
    else if ((m_pause -= seconds) <= 0)
    {
        m_pause = 3;
        m_slide = 1;
    }
    PlaceCards(m_slide > 0 ? Utils::Smooth01(1 - m_slide) : 0);
}

// The card in view stands in the middle, the next one to its right.
void WheelSpinPreviews::PlaceCards(float slid)
{
    const int count = static_cast<int>(m_cards.size());
    for (int i = 0; i < count; ++i)
        if (LayoutRect* card = m_cards[static_cast<size_t>(i)].Get())
        {
            // Places run from -1 to count - 2. Of five cards with m_inView 4, card 4 gets 0, card
            // 0 gets 1 and card 3 gets -1, just left of the view. Adding count keeps the remainder
            // from going negative.
            const int place = (i - m_inView + 1 + count) % count - 1;
            card->SetAnchoredPosition({card->Size().x * (static_cast<float>(place) - slid), card->AnchoredPosition().y});
        }
}

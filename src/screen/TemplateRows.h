#pragma once
#include "engine/core/Scenes.h"
#include "engine/ui/OptionalParts.h"

// The rows of a list or the cards of a page: a copy of one template for each thing that is shown.
//
//     m_rows.Show(m_holder, "TradeRow", trades.size(), [&](TradeRow& row, size_t i) { row.Setup(*trades[i]); });
template <class Row>
class TemplateRows
{
public:
    // Those that are there already are used again.
    template <class Fill>
    void Show(const Ref<SceneObject>& holder, std::string_view templateName, size_t count, Fill fill)
    {
        std::erase_if(m_rows, [](const Ref<Row>& row) { return !row; });
        for (; m_rows.size() > count; m_rows.pop_back())
            m_rows.back()->Object().Destroy();
        while (holder && m_rows.size() < count)
        {
            SceneObject* object = Scenes::Instantiate(templateName, holder.Get());
            Row* row = object ? object->Get<Row>() : nullptr;
            if (!row)
                break;
            m_rows.emplace_back(row);
        }
        for (size_t i = 0; i < m_rows.size(); ++i)
            fill(*m_rows[i], i);
    }
    // One page of a long list: `fill` gets the number that a thing has in the whole list.
    struct Page
    {
        int number = 0;
        size_t size = 0;
        Ref<SceneObject> previous, next; // the buttons that turn it
    };
    template <class Fill>
    void ShowPage(const Ref<SceneObject>& holder, std::string_view templateName, size_t count, const Page& page, Fill fill)
    {
        const size_t start = std::min(static_cast<size_t>(page.number) * page.size, count);
        Show(holder, templateName, std::min(page.size, count - start), [&](Row& row, size_t i) { fill(row, start + i); });
        SetShown(page.previous, page.number > 0);
        SetShown(page.next, start + page.size < count);
    }
    void Clear()
    {
        for (const Ref<Row>& row : std::exchange(m_rows, {}))
            if (row)
                row->Object().Destroy();
    }
    size_t Count() const { return m_rows.size(); }
    Row* At(size_t index) const { return index < m_rows.size() ? m_rows[index].Get() : nullptr; }

private:
    std::vector<Ref<Row>> m_rows;
};

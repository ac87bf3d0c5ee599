// How a canvas paints its elements: each inside its masks and with the fading of its groups.
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/TransparencyGroup.h"

namespace
{
class ElementPainter
{
public:
    ElementPainter(Painter& painter, const std::vector<Canvas::Context>& contexts, float opacity)
        : m_painter(painter), m_contexts(contexts), m_opacity(opacity)
    {
        // Contexts stand after those around them.
        for (const Canvas::Context& context : contexts)
        {
            const float outer = OpacityOf(context.above);
            m_opacities.push_back(!context.group ? outer : context.group->opacity * (context.group->ignoresParents ? 1 : outer));
        }
    }
    ~ElementPainter()
    {
        while (!m_open.empty())
            Close();
        m_painter.SetOpacity(1);
    }

    void Paint(const Canvas::Element& element)
    {
        while (!m_open.empty() && !IsInside(element.context, m_open.back()))
            Close();
        const float opacity = OpacityOf(element.context);
        if (opacity <= 0 || (!element.graphic && !element.drawable))
            return;
        Open(element.context);
        m_painter.SetOpacity(opacity);
        if (element.drawable)
            element.drawable->Paint(m_painter);
        else if (IsInView(*element.graphic))
            element.graphic->Paint(m_painter);
    }

private:
    float OpacityOf(int context) const { return context >= 0 ? m_opacities[context] : m_opacity; }

    bool IsInside(int context, int outer) const
    {
        while (context > outer)
            context = m_contexts[context].above;
        return context == outer;
    }

    // Puts the masks of a context in force, as far as they are not yet.
    void Open(int context)
    {
        if (context < 0 || (!m_open.empty() && context <= m_open.back()))
            return;
        Open(m_contexts[context].above);
        const Mask* mask = m_contexts[context].mask.Get();
        if (!mask)
            return;
        m_open.push_back(context);
        if (!mask->followsShape)
            return m_painter.PushClip(mask->WorldRect());
        m_painter.SetOpacity(1);
        m_painter.BeginMask();
        if (Graphic* shape = mask->Object().Get<Graphic>())
            shape->Paint(m_painter);
        m_painter.EndMask();
    }

    void Close()
    {
        m_painter.SetOpacity(1);
        m_contexts[m_open.back()].mask->followsShape ? m_painter.PopMask() : m_painter.PopClip();
        m_open.pop_back();
    }

    // Long lists show few of their rows. Effects and long words may reach out of their rectangle.
    bool IsInView(const Graphic& graphic) const
    {
        const Rect own = graphic.Rectangle().WorldBounds();
        const Rect view = m_open.empty() ? m_painter.Visible() : m_contexts[m_open.back()].mask->WorldRect();
        return Rect::FromCentre(own.Centre(), own.Size() * 2).Overlaps(view);
    }

    Painter& m_painter;
    const std::vector<Canvas::Context>& m_contexts;
    const float m_opacity; // of what is around the canvas
    std::vector<float> m_opacities;
    std::vector<int> m_open; // contexts whose masks are in force
};
}

void Canvas::Paint(Painter& painter)
{
    // Other cameras that see this layer, such as one for a preview, leave the interface out.
    if ((!IsRoot() && !overrideSorting) || (!Root().inWorld && painter.Visible() != ViewCamera().WorldRect()))
        return;
    const std::vector<Element>& elements = Elements();
    ElementPainter each(painter, m_contexts, Object().Parent() ? TransparencyGroup::At(*Object().Parent()).opacity : 1);
    for (const Element& element : elements)
        each.Paint(element);
}

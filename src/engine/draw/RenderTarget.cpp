/*
 * Asks TexturePages for a target texture and hands itself back when destroyed.
 */
#include "engine/draw/RenderTarget.h"

#include "engine/draw/TexturePages.h"

RenderTarget::RenderTarget(int width, int height) : m_texture(TexturePages::CreateTarget(width, height))
{
}

RenderTarget::~RenderTarget()
{
    TexturePages::Release(*this);
}

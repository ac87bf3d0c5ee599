#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"

#include <gtest/gtest.h>

// A small screen of 64 x 48 pixels, one world unit each, its lower left corner at the origin.
class Drawing : public testing::Test
{
protected:
    void SetUp() override
    {
        if (!Graphics::Open(Graphics::Mode::Offscreen, {64, 48}, "test"))
            GTEST_SKIP() << "no software graphics on this machine";
        camera = &SceneObject::Create("Main Camera").Add<Camera>();
        camera->halfHeight = 24;
        camera->Object().SetPosition({32, 24});
    }

    // Of one colour; its lower left corner at the given place.
    static SpriteRenderer& Block(const Colour& colour, const Rect& place, float z = 0)
    {
        const uint8_t white[] = {255, 255, 255, 255};
        auto sprite = std::make_shared<Sprite>();
        sprite->name = "block";
        sprite->size = {1, 1};
        sprite->pivot = {0, 0};
        sprite->texture = Texture::Create(1, 1, white);
        SceneObject& object = SceneObject::Create("Block");
        object.SetPosition({place.x, place.y, z});
        auto& renderer = object.Add<SpriteRenderer>();
        renderer.SetSprite(sprite);
        renderer.size = place.Size();
        renderer.colour = colour;
        return renderer;
    }

    // The world's y, so rows count from below.
    static std::string At(const Picture& picture, int x, int y)
    {
        const uint8_t* p = picture.At(x, picture.height - 1 - y);
        return fmt::format("#{:02X}{:02X}{:02X}", p[0], p[1], p[2]);
    }

    Camera* camera = nullptr;
};

#pragma once

// All pictures that Sprite::Find has found.
class SpriteLibrary
{
public:
    // Sets `Sprite::density`. Pictures that were found before are made anew.
    static void SetDensity(float density);
    // The layers of the content have changed: what was found by a name shows what that name now means.
    static void FindAnew();
};

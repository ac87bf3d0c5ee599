#pragma once
#include "engine/ui/Label.h"

// A label that cuts a text which is too long for it and ends it in "...".
class TextTruncated final : public Label
{
public:
    void LateUpdate() override;

private:
    std::string m_checked; // this text, in this width
    float m_checkedWidth = 0;
};

#pragma once

#include "shell/bars/AttrHelper.h"

namespace platform
{
class Label;
}

namespace game
{
// Makes a counter of the label on its object.
class AttrStateRenderer final : public QELBehaviour
{
public:
    // The label shows the attribute from now on, for as long as it lives.
    static void Bind(platform::Label& label, AttrHelper::EAttrType type);

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    AttrHelper::EAttrType AttrType = AttrHelper::EAttrType::Heart;
    platform::Ref<platform::Label> TXT_AttrTarget;
};
}

#pragma once

#include "platform/draw/Camera.h"
#include "platform/draw/SortingLayers.h"

namespace platform
{
// Shows its object, and all below it, before what would cover them: another camera draws them, in a sorting
// layer in which they keep their order. They stay where they are in the tree and in the world, so that camera
// has to show the same part of it. Removing this puts them back.
class Lifted final : public Behaviour
{
public:
    Ref<Camera> camera; // Without it nothing is lifted.
    int sortingLayer = 0;
    bool takesTouch = false; // If false, fingers reach what lies behind.
    bool endsHidden = false; // For pooled objects: once hidden, they come back as they were.

    void OnDisabled() override;
    void OnDraw(DrawList& list) override;
};
}

/*
 * Checks the state bits and the typed parent lookup of the controller base class through a minimal
 * subclass.
 */
#include "puzzle/model/IGController.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
// The overrides do nothing; they make the class instantiable, and HasState is re-exported so that
// tests can call it.
class Plain : public IGController
{
public:
    void OnSkipController() override {}
    void ClearController() override {}
    void FinalizeController() override {}
    void AdvanceTime(float) override {}
    void ReadyToStartGame(const ControllerData&) override {}
    platform::Routine Co_ReadyToViewChange(ControllerData) override { return {}; }
    platform::Routine Co_PlayIntroAnimation(ControllerData) override { return {}; }
    using IGController::HasState;
};
class Owner : public Plain
{
};

TEST(IGController, RemovesStateBitsOnlyAllTogether)
{
    Plain controller;
    controller.AddState(1);
    // Mask 3 is bits 1 and 2, but just 1 is set, so nothing is removed.
    controller.RemoveState(3);
    EXPECT_TRUE(controller.HasState(1));
    controller.AddState(3);
    controller.RemoveState(3);
    EXPECT_FALSE(controller.HasState(1));
}

TEST(IGController, KnowsItsParentByClass)
{
    Owner owner;
    Plain child;
    EXPECT_EQ(child.GetParentController<Owner>(), nullptr);
    child.InitializeController(&owner);
    EXPECT_EQ(child.GetParentController<Owner>(), &owner);
    owner.InitializeController(&child);
    // A parent is set, but it is a Plain and no Owner, so the typed lookup gives null.
    EXPECT_EQ(owner.GetParentController<Owner>(), nullptr);
}
}
}

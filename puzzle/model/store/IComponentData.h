#pragma once

namespace game
{

// Marks a record that the engine, the view and the HUD pass to each other through the record store.
// Records are plain values: the store keeps each one under its exact class.
struct IComponentData
{
};

}

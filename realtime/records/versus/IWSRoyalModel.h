#pragma once

namespace game
{
// Marks a record that tells of a game against others.
struct IWSRoyalModel
{
};
}

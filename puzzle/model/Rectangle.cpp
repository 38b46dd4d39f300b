/*
 * Writes position and then size, such as "Rectangle(1, 2, 3, 4)".
 */
#include "puzzle/model/Rectangle.h"

namespace game
{
std::string Rectangle::ToString() const
{
    return "Rectangle(" + std::to_string(x) + ", " + std::to_string(y) + ", " + std::to_string(width) + ", " +
           std::to_string(height) + ")";
}
}

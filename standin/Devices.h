#pragma once

namespace standin
{
// From now on this machine answers for all that a phone has: its plugin, its push service and its kits.
// Each call sets them up anew.
void UseDevices();
}

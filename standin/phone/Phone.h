#pragma once

namespace standin
{
// From now on this machine answers as an Android phone: its plugin and its push service.
void UsePhone();
}

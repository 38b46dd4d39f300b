#include "standin/Devices.h"

#include "standin/phone/Phone.h"

namespace standin
{
void UseDevices()
{
    UsePhone();
}
}

#pragma once

namespace standin
{
// The kits for analytics, attribution and crash reports write into journals. Nothing leaves the machine.
void UseReports();
}

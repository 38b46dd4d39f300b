#pragma once

#include <cstdint>
#include <string>

// Values of the account: the model's where it has them, else those that were saved last.
namespace game::AnalyticsHelper::CachedInfo
{
std::string UserId();
std::string Cohort();
std::string LastDate(); // The date of the latest purchase.
std::string Country();
std::string Created();
std::string LastAttendDate();
int PaidCash();
int Level();
int Loginpastdays(); // Days since LastAttendDate.

void Save();
}

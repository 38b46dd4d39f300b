// Precompiled for all test programs.
#include "cmake/precompiled/Platform.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

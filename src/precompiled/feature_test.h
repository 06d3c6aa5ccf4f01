#include "feature.h"

#include <gtest/gtest.h>

#pragma once

// Every constant set that gives the numbers of stages, tile objects and records their meaning.
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EDirection.h"
#include "puzzle/model/EEngineEvent.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/ECharacterObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ERoadObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/kinds/ETileObjectState.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/kinds/ETriggerType.h"

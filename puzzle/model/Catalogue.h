#pragma once

// Every constant set that gives the numbers of stages, tile objects and records their meaning.
#include "puzzle/model/EBlockObjectType.h"
#include "puzzle/model/EBoardObjectType.h"
#include "puzzle/model/EBoundaryObjectType.h"
#include "puzzle/model/ECharacterObjectType.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EDirection.h"
#include "puzzle/model/EEngineEvent.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/EObstacleObjectType.h"
#include "puzzle/model/ERoadObjectType.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/ETileObjectAttr.h"
#include "puzzle/model/ETileObjectComponent.h"
#include "puzzle/model/ETileObjectState.h"
#include "puzzle/model/ETriggerObjectType.h"
#include "puzzle/model/ETriggerType.h"

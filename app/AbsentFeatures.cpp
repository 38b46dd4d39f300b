// The ports of the features that the game doesn't have yet. A feature that arrives answers its own,
// and takes its lines out of here.
#include "puzzle/ports/PlayLogPort.h"

// The port's own answers: there is nothing to offer.
#define ABSENT(Port) ANSWERS(Port, Port)

namespace game
{
// The map tool
ABSENT(PlayLogPort)
}

#pragma once

namespace Quor::Bench {

// Adds a benchmark for each recipe of the examples, which shows the slowest action of its dialog.
void RegisterRecipes();

}

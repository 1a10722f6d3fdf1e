#pragma once

class Object;

// Ends a show at once: hides the object, and kills all tweens in it. They would go on otherwise, and their callbacks
// would show and hide things later.
void EndShow(Object& object);

#pragma once

class Object;

// Ends a show where it stands: hides the object, and kills the tweens of all that it holds. They would go on, and their
// callbacks would show and hide things later.
void EndShow(Object& object);

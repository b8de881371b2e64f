// Somebody's own.

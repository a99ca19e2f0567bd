/** Milliseconds within which a tap may be the second one of a slow double tap: it was meant for what the first one hit. */
export const doubleTap = 700;

/** Milliseconds that it takes to see what one has asked for, such as a sheet, which needs 300 of them to come. */
export const glance = 450;

/** Milliseconds that it takes to notice what nobody has asked for. */
export const surprise = 1000;

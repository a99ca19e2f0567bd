/** Towards the next panel, or towards the previous one. */
export type Direction = 1 | -1;

/** A slide over the whole width after a release takes so many frames. */
const framesPerWidth = 30;
/** Of more than two panels, the next one comes only when the strip was dragged further than this share of its width. */
const threshold = 0.2;

/** Where the strip goes, 0 being back to its panel, when it is let go after a drag of this share of its width. */
export function slideAfterRelease(shift: number, panels: number): { end: Direction | 0; frames: number } {
  const dragged = Math.round(Math.abs(shift) * 100) / 100;
  const switches = panels === 2 ? shift !== 0 : dragged > threshold;
  const way = switches ? 1 - dragged : dragged;
  return { end: switches ? directionOf(shift) : 0, frames: Math.max(1, Math.round(way * framesPerWidth)) };
}

export function directionOf(shift: number): Direction {
  return shift < 0 ? -1 : 1;
}

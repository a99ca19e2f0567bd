/**
 * Holds a place in degrees and measures the great-circle distance between two such places on a
 * sphere.
 */
export interface Place {
  readonly Latitude: number;
  readonly Longitude: number;
}

const earthRadius = 6372795;

/** Whole metres between two places, over the earth's surface. */
export function calculateDistance(from: Place, to: Place): number {
  const { sin, cos } = Math;
  const [first, second, apart] = [from.Latitude, to.Latitude, to.Longitude - from.Longitude].map(
    (degrees) => (degrees * Math.PI) / 180,
  );
  // Together with `atan2` this stays accurate for very near points, where an arccosine alone would
  // lose digits.
  const y = Math.hypot(
    cos(second) * sin(apart),
    cos(first) * sin(second) - sin(first) * cos(second) * cos(apart),
  );
  const x = sin(first) * sin(second) + cos(first) * cos(second) * cos(apart);
  // One degree along a meridian gives 111226.
  return Math.floor(earthRadius * Math.atan2(y, x));
}

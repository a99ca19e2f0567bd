const longestBase = 25;

/** A long name loses the end of its base, never its extension. */
export function cutFileName(name: string): string {
  const point = name.lastIndexOf('.');
  return point > longestBase ? `${name.slice(0, longestBase)}...${name.slice(point + 1)}` : name;
}

/*
 * Turns a point into what the map draws: its position, title, colour and two pictures, one of them
 * for the active state. Single markers and clusters read the same MarkersByType option at each
 * call, so both change style together. Where the options give no picture, drawPin makes one as an
 * SVG data address, so nothing has to be fetched for it.
 */
import type { MapIcon, MapPoint } from '@/platform/map';
import type { AtmItem } from '../data/atm-item';
import { OfficeMapOptions } from '../data/office-map-options';

const colors = { open: '#64b65b', closed: '#818181', active: '#F9423A', byType: '#00798b' };
const signs = {
  dot: 'M17 14h.01',
  atm: 'M11 10h12v8H11zM11 13h12',
  office: 'M11 12l6-4 6 4zM13 15v3M17 15v3M21 15v3',
  several: 'M12 14h.01M17 14h.01M22 14h.01',
};

/** The marker of a point: by its type or by whether it is open, as the options say. */
export function toMapPoint({ Key, Atm, IsWorking }: AtmItem): MapPoint {
  const { AtmOptions, AtmImageOptions } = OfficeMapOptions.Instance;
  const { size, image } = AtmImageOptions.markerSettings ?? {};
  const { open = colors.open, close = colors.closed } = AtmImageOptions.clusterSettings?.color ?? {};
  // The configured size applies to drawn pins too; without one both sides are 34, the same as the
  // viewBox in drawPin.
  const icon = (url: string): MapIcon => ({ url, width: size?.x ?? 34, height: size?.y ?? 34 });
  const point = { id: Key, title: Atm.Objname, latitude: Atm.Latitude, longitude: Atm.Longitude };

  if (AtmOptions.MarkersByType) {
    const isAtm = AtmOptions.AtmCodes.includes(Atm.Typecode);
    const sign = isAtm ? signs.atm : signs.office;
    return {
      ...point,
      color: isAtm ? open : close,
      icon: icon(drawPin(colors.byType, sign)),
      activeIcon: icon(drawPin(colors.active, sign)),
    };
  }
  const picture = IsWorking
    ? (image?.open ?? drawPin(colors.open))
    : (image?.close ?? drawPin(colors.closed));
  return {
    ...point,
    color: IsWorking ? open : close,
    icon: icon(picture),
    activeIcon: icon(image?.active ?? drawPin(colors.active)),
  };
}

/** A picture of its own where markers go by type; else none, and the map draws a chart. */
export function getClusterIcon(): MapIcon | undefined {
  return OfficeMapOptions.Instance.AtmOptions.MarkersByType
    ? { url: drawPin(colors.byType, signs.several), width: 33, height: 43 }
    : undefined;
}

function drawPin(color: string, sign = signs.dot): string {
  // The dot is a line of almost no length whose round caps at width 9 make a disc. The three dots
  // of a cluster have centres 5 apart, so at 3.5 they don't touch; outlined signs take 1.8.
  const width = sign === signs.dot ? 9 : sign === signs.several ? 3.5 : 1.8;
  const picture =
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 34 34">` +
    `<path d="M17 34C9 26 4 20 4 13.5a13 13 0 0 1 26 0C30 20 25 26 17 34z" fill="${color}"/>` +
    `<path d="${sign}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/></svg>`;
  // Without the encoding, the # of a colour would start the address's fragment and cut the picture
  // off.
  return `data:image/svg+xml,${encodeURIComponent(picture)}`;
}

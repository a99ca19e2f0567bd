/** How wide a cluster's chart is, in px. */
export const chartSize = 46;

/** A ring in which each colour has its markers' share, around their number. */
export function drawClusterChart(counts: Readonly<Record<string, number>>, total: number): HTMLElement {
  let drawn = 0;
  const segments = Object.entries(counts).map(([color, count]) => {
    drawn += count;
    return `${color} 0 ${(drawn / total) * 100}%`;
  });
  const chart = document.createElement('span');
  chart.textContent = `${total}`;
  Object.assign(chart.style, {
    display: 'grid',
    placeItems: 'center',
    height: '100%',
    borderRadius: '50%',
    background: `radial-gradient(var(--card) 16px, transparent 16.5px), conic-gradient(${segments.join()})`,
    color: 'var(--ink)',
    font: '600 13px var(--font)',
  });
  return chart;
}

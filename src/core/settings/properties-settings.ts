import { applyLayers } from './layers';
import type { SettingsLayer } from './layers';

const properties: Record<string, unknown> = {};

/** Free settings that have no typed option. */
export const PropertiesSettings = {
  getProperties(key: string): unknown {
    return properties[key] ?? '';
  },
};

applyLayers({
  apply: (layer: SettingsLayer) => Object.assign(properties, layer['customSrc']),
  reset: () => Object.keys(properties).forEach((name) => delete properties[name]),
});

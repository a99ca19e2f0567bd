import { applyLayers } from './layers';
import type { SettingsLayer } from './layers';

const properties: Record<string, unknown> = {};

/** Free settings that have no typed option. */
export const PropertiesSettings = {
  getProperties(key: string): unknown {
    return properties[key] ?? '';
  },
};

applyLayers((layer: SettingsLayer) => Object.assign(properties, layer['customSrc']));

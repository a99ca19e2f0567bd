import { applyLayers } from './layers';

type Properties = Readonly<Record<string, unknown>>;

let properties: Properties = {};
let normalProperties: Properties = {};

/** Free settings that have no typed option; "" for one that isn't set. */
export const PropertiesSettings = {
  /** A key of the section "customSrc". */
  getProperties(key: string): unknown {
    return properties[key] ?? '';
  },

  /** A key of "customSrc.properties". */
  getNormalProperties(key: string): unknown {
    return normalProperties[key] ?? '';
  },
};

applyLayers({
  apply: (layer) => {
    const section = layer['customSrc'] as { properties?: Properties } | undefined;
    properties = { ...properties, ...section };
    normalProperties = { ...normalProperties, ...section?.properties };
  },
  reset: () => (properties = normalProperties = {}),
});

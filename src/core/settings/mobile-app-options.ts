import { filledText, flag, from, settings, truthy } from './options';

/** What the server says about the app itself. */
export const MobileAppOptions = settings('mobileSettings', {
  CustomLogo: flag(true),
  /** The newest version on offer, and where to get it. */
  MobileVersion: filledText(),
  MobileVersionUrl: filledText(),
});

export interface LogoDescription {
  image: string;
  /** Width and height, such as "170px 49px". */
  size: string;
  additionalStyles?: Readonly<Record<string, string>>;
}

/** The bank's logo, for light and for dark ground. */
export const CustomLogoOptions = settings('customLogoData', {
  NormalLogo: from('normal', truthy<LogoDescription>()),
  InvertLogo: from('invert', truthy<LogoDescription>()),
});

/** A logo as the styles of its element; nothing where the app is to show its own. */
export function customLogoStyle(logo?: LogoDescription): Record<string, string> | undefined {
  if (!MobileAppOptions.Instance.CustomLogo || !logo) {
    return undefined;
  }
  const [width, height] = logo.size.split(' ');
  return {
    background: `url("${logo.image}") no-repeat 0 0 / ${logo.size}`,
    width,
    height,
    ...logo.additionalStyles,
  };
}

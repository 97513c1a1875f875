/** Platform names, which are also the types of their app stores. */
export const PLATFORM_ANDROID = 'android';
export const PLATFORM_HUAWEI = 'huawei';
export const PLATFORM_TENCENT = 'tencent';

/** Store names; that of Android also stands for an unknown store. */
export const STORE_ANDROID = 'PlayStore';
export const STORE_HUAWEI = 'Huawei';
export const STORE_TENCENT = 'Tencent';

/** The stored choice of a theme; the light and the dark one are also classes of the body. */
export const APP_THEME_AUTO = 'auto-theme'; // follows the device
export const APP_THEME_LIGHT = 'light-theme';
export const APP_THEME_DARK = 'dark-theme';

export const TEXT_DIRECTION_RIGHTTOLEFT = 'rtl';
export const TEXT_DIRECTION_LEFTTORIGHT = 'ltr';

export const BIOMETRICS_FACE = 'face';
export const BIOMETRICS_FINGER = 'finger';
export const BIOMETRICS_TOUCH = 'touch';

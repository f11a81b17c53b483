/** Preferences that companion programs on the same phone may read. */
export const APP_GROUP_ID = 'group.com.zelk.mobile';

const CONTIGUOUS_STATES =
  'AL AZ AR CA CO CT DE DC FL GA ID IL IN IA KS KY LA ME MD MA MI MN MS MO MT NE NV NH NJ NM NY NC ND OH OK OR PA RI SC SD TN TX UT VT VA WA WV WI WY'.split(
    ' ',
  );

/** Goods don't travel over the sea. */
export const UNAUTHORIZED_SHIPPING_STATES = ['AK', 'HI'];
export const ALLOWED_SHIPPING_STATES = CONTIGUOUS_STATES;
export const ALL_SHIPPING_STATES = [...CONTIGUOUS_STATES, ...UNAUTHORIZED_SHIPPING_STATES];

export const DEVICE_SAFE_TOP_PADDING = 8;

/** Models too slow to record a session while the member uses the app. */
export const FS_UNSUPPORTED_DEVICES = ['iPhone8,1', 'iPhone8,2', 'iPhone8,4'];

/** Names that receipt linking logs with `pharmacyLog`. */
export const ComponentName = {
  KnotMerchantLinkCard: 'KnotMerchantLinkCard',
  KnotMerchantPickerSheet: 'KnotMerchantPickerSheet',
  UnlinkConfirmSheet: 'UnlinkConfirmSheet',
} as const;

export const ClickEventName = {
  AddAccountPressed: 'button-pressed/add-account',
  LinkMerchantPressed: 'button-pressed/link-merchant',
  LinkUsingKnotPressed: 'button-pressed/link-using-knot',
  UnlinkMerchantPressed: 'button-pressed/unlink-merchant',
} as const;

export const SuccessEventName = {
  KnotMerchantLinked: 'success/knot-merchant-linked',
  MerchantUnlinked: 'success/merchant-unlinked',
} as const;

export const ErrorEventName = {
  FailedToCreateKnotSession: 'error/failed-to-create-knot-session',
  FailedToUnlinkMerchant: 'error/failed-to-unlink-merchant',
  KnotSdkError: 'error/knot-sdk-error',
} as const;

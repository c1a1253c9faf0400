export const PointConstants = {
  /** What the service calls a code that can't be redeemed. */
  SCAN_INVALID_REDEEM_CODE: 6008,
  TRACKING_SCAN_FAIL_INVALID_CODE: 'FailInvalidCode',
  TRACKING_SCAN_FAIL_POLICY: 'FailPolicy',
  TRACKING_SCAN_SUCCESS: 'Success',
  TRANSACTION_IN: 'in',
  TRANSACTION_OUT: 'out',
} as const;

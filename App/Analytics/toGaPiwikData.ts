/** The data of an event. Both services use only `piwik`. */
export type TrackingPayload = {
  ga?: string | number | null;
  piwik?: object | string | number | null;
  gaLabel?: string | null;
};

/** Keeps the order of the fields: reports depend on it. */
export const toGaPiwikData = <Fields extends object>(fields: Fields) => ({
  ga: joinObjectValues(fields),
  piwik: fields,
});

export const toGaPiwikDataWithTs = (fields: object = {}) =>
  toGaPiwikData({ ts: Date.now(), ...fields });

/** Missing values become empty strings: "x//3". */
export const joinObjectValues = (fields: unknown): string =>
  typeof fields === 'object' && fields !== null ? Object.values(fields).join('/') : '';

/** What an event tells beside its category and action. The services read `piwik` alone. */
export type TrackingPayload = {
  ga?: string | number | null;
  piwik?: object | string | number | null;
  gaLabel?: string | null;
};

/** The order of the fields is part of the report. */
export const toGaPiwikData = <Fields extends object>(fields: Fields) => ({
  ga: joinObjectValues(fields),
  piwik: fields,
});

export const toGaPiwikDataWithTs = (fields: object = {}) =>
  toGaPiwikData({ ts: Date.now(), ...fields });

/** A value that is missing leaves its place empty: "x//3". */
export const joinObjectValues = (fields: unknown): string =>
  typeof fields === 'object' && fields !== null ? Object.values(fields).join('/') : '';

/** The payload of an analytics event. Both analytics services receive only `piwik`. The other fields are not sent. */
export type TrackingPayload = {
  ga?: string | number | null;
  piwik?: object | string | number | null;
  gaLabel?: string | null;
};

/** Creates the payload of an event. Keep the order of the fields: analytics reports depend on it. */
export const toGaPiwikData = <Fields extends object>(fields: Fields) => ({
  ga: joinObjectValues(fields),
  piwik: fields,
});

export const toGaPiwikDataWithTs = (fields: object = {}) =>
  toGaPiwikData({ ts: Date.now(), ...fields });

/** Joins the values with "/". Missing values become empty: "x//3". */
export const joinObjectValues = (fields: unknown): string =>
  typeof fields === 'object' && fields !== null ? Object.values(fields).join('/') : '';

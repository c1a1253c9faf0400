/** What the owner of a video says of it: `article_id`, `channel_id`, `is_live` … It goes to the ad's server and into the reports. */
export type CustomParams = Readonly<Record<string, string | number | boolean>>;

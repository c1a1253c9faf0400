/** All that an app may use of the package. */
import { Kovaline as Cards } from './cards/Kovaline';
import { PromotionEntranceWidget as Promotions } from './entrances/PromotionEntranceWidget';
import { ServiceEntranceWidget as Services } from './entrances/ServiceEntranceWidget';
import { withCommonProps } from './withCommonProps';

export { HomePageEntranceManager } from './entrances/HomePageEntranceManager';
export { ZabroAppWidgetManager } from './ZabroAppWidgetManager';

/** The cards of one service. */
export const Kovaline = withCommonProps(Cards);
/** Pictures in pairs, which turn by themselves. */
export const PromotionEntranceWidget = withCommonProps(Promotions);
/** A row of icons. */
export const ServiceEntranceWidget = withCommonProps(Services);

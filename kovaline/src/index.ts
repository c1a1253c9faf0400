/** The public API of the package. */
import { Kovaline as Cards } from './cards/Kovaline';
import { PromotionEntranceWidget as Promotions } from './entrances/PromotionEntranceWidget';
import { ServiceEntranceWidget as Services } from './entrances/ServiceEntranceWidget';
import { withCommonProps } from './withCommonProps';

export { HomePageEntranceManager } from './entrances/HomePageEntranceManager';
export { ZabroAppWidgetManager } from './ZabroAppWidgetManager';

/** The cards of one service. */
export const Kovaline = withCommonProps(Cards);
/** A carousel of promotions. */
export const PromotionEntranceWidget = withCommonProps(Promotions);
/** A row of services. */
export const ServiceEntranceWidget = withCommonProps(Services);

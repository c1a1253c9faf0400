/** The public API of the package. */
import { Kovaline as Cards } from './cards/Kovaline';
import { PromotionEntranceWidget as Promotions } from './entrances/PromotionEntranceWidget';
import { ServiceEntranceWidget as Services } from './entrances/ServiceEntranceWidget';
import { withCommonProps } from './withCommonProps';

export { HomePageEntranceManager } from './entrances/HomePageEntranceManager';
export { ZabroAppWidgetManager } from './ZabroAppWidgetManager';

/** A column of cards that link to one of the publisher's services. */
export const Kovaline = withCommonProps(Cards);
/** A carousel of images that link to promotions. */
export const PromotionEntranceWidget = withCommonProps(Promotions);
/** A row of icons that link to the publisher's services. */
export const ServiceEntranceWidget = withCommonProps(Services);

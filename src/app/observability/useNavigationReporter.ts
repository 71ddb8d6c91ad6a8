import { NavigationHandler } from '@ledgora/design-kit';
import { Observability } from '@ledgora/observability';
import { useEffect, useRef } from 'react';
import type { navigationRef, RouteRecord } from '#core/navigation';
import { reportScreenView, useOptionalJorv, useSessionIds } from '#core/reports';

type Navigation = Pick<typeof navigationRef, 'addListener' | 'getCurrentRoute'>;
type Params = Record<string, unknown>;
interface Route {
  key: string;
  name: string;
  params?: Params;
}

/** Reports each screen that opens to the log, the analytics and the tracking layer. */
export function useNavigationReporter(
  navigation: Navigation | undefined,
  routes: readonly RouteRecord[],
) {
  const jorv = useOptionalJorv();
  const { sessionId, shopId, businessId } = useSessionIds();
  const previous = useRef<Route | undefined>(undefined);

  useEffect(() => {
    function report() {
      const route = navigation?.getCurrentRoute() as Route | undefined;
      const before = previous.current;
      previous.current = route;
      if (!route) return;
      const { key, name, params } = route;
      const isNewScreen = name !== before?.name || key !== before.key;
      if (!isNewScreen && params === before.params) return;

      Observability.logger.info({
        tags: ['useNavigationReporter'],
        message: `Navigation: ${before?.name ?? 'App Start'} → ${name}`,
        metadata: { params: declaredParams(route, routes) },
      });
      if (isNewScreen) {
        jorv?.trackScreenView({ screenName: name });
        NavigationHandler.onNavigationOccurred({ routes: [{ name }] });
      }
      if (shopId && businessId && sessionId)
        reportScreenView({
          shopId,
          businessId,
          sessionId,
          screenName: name,
          ...(params && 'notificationType' in params && notificationIn(params)),
        });
    }

    return navigation?.addListener('state', report);
  }, [navigation, routes, jorv, sessionId, shopId, businessId]);
}

const notificationIn = ({ notificationType, deviceId }: Params) => ({ notificationType, deviceId });

/**
 * The parameters that may be logged: those that the route declares, as plain values. The others can
 * include a whole recipient with name and address.
 */
function declaredParams({ name, params = {} }: Route, routes: readonly RouteRecord[]): Params {
  const record = routes.find((route) => route.name === name);
  const inPath = record?.path?.match(/(?<=:)\w+/g) ?? [];
  const declared = new Set([...inPath, ...(record?.params ?? []).map((param) => param.name)]);
  return Object.fromEntries(
    Object.entries(params).filter(
      ([key, value]) => declared.has(key) && ['string', 'number', 'boolean'].includes(typeof value),
    ),
  );
}

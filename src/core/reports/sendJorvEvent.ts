import type { JorvEvent } from '@ledgora/observability';
import { sendEvent } from './velotrax';

export interface JorvEventContext {
  identityId?: string;
  sessionToken?: string;
  businessId?: string;
}

export function sendJorvEvent({ type, payload }: JorvEvent, context: JorvEventContext) {
  if (type === 'screenView')
    sendEvent(
      'jorv_mobile_screen_view/2.1',
      omitUndefinedValues({
        pageViewToken: payload.pageViewToken,
        jorvClientVersion: payload.jorvClientVersion,
        viewportHeight: payload.viewPortHeight,
        viewportWidth: payload.viewPortWidth,
        identityId: context.identityId,
        bankingBusinessId: context.businessId,
        screenName: payload.screenName,
        sessionToken: context.sessionToken,
        commerceObjectIds: payload.commerceObjectIds,
        experimentVariationIds: payload.experimentVariationIds,
        jorvMessageId: payload.jorvMessageId,
        manifestRouteId: payload.manifestRouteId,
        application: payload.application,
        applicationVersion: payload.applicationVersion,
        platform: payload.platform,
        eventDetailsSensitive: payload.eventDetailsSensitive,
        webviewPath: payload.webviewPath,
        webviewUrl: payload.webviewUrl,
      }),
    );
  else
    sendEvent(
      'jorv_mobile_interaction/2.0',
      omitUndefinedValues({
        pageViewToken: payload.pageViewToken,
        jorvMessageId: payload.jorvMessageId,
        interactionElementName: payload.interactionElementName,
        interactionType: payload.interactionType,
        componentType: payload.componentType,
        componentValue: payload.componentValue,
        xCoord: payload.xCoord,
        yCoord: payload.yCoord,
        eventDetailsSensitive: payload.eventDetailsSensitive,
      }),
    );
}

export const omitUndefinedValues = <T extends object>(record: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== undefined),
  ) as Partial<T>;

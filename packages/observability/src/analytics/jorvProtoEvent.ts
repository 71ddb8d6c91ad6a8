import type {
  ObservabilityEnvironment,
  TrackedInteraction,
  TrackedScreenView,
} from '../core/contracts';
import type { Application, Metadata } from '../core/events';
import type { JorvClient } from '../jorv/JorvClient';
import {
  AnalyticsEventPayloadTypeIdentifier,
  AnalyticsEventTrackingType,
} from '../jorv/payloadNames';
import { EVENT_TYPE_KEY, type ProtoEvent } from './protoClient';

const interactionKinds: Record<string, string> = {
  Clear: 'CLEAR',
  Click: 'PRESS',
  Press: 'PRESS',
  Collapse: 'COLLAPSE',
  Dismiss: 'DISMISS',
  DragEnd: 'DRAGEND',
  DragStart: 'DRAGSTART',
  Expand: 'EXPAND',
  KeyboardInput: 'KEYBOARD_INPUT',
  LongPress: 'LONGPRESS',
  Pinch: 'PINCH',
  PullToRefresh: 'PULL_TO_REFRESH',
  Show: 'SHOW',
  Swipe: 'SWIPE',
  Tap: 'TAP',
};
export const getInteractionKindFromType = (type: string) =>
  `INTERACTION_KIND_${Object.hasOwn(interactionKinds, type) ? interactionKinds[type] : 'OTHER'}`;

const createProtoJorvEvent = (fields: object): ProtoEvent => ({
  [EVENT_TYPE_KEY]: 'vendrix.merchant_activity.JorvEvent',
  ...fields,
});

interface Setting {
  jorv: JorvClient;
  environment: ObservabilityEnvironment;
  application: Application;
}

function createJorvScreenViewPayload(view: TrackedScreenView, { jorv, environment }: Setting) {
  const { routeId, ...rest } = view;
  const { payload } = jorv.convertScreenViewToEventParams({ ...rest, manifestRouteId: routeId });
  const { commerceObjectIds, eventDetailsSensitive, experimentVariationIds } = payload;
  return createProtoJorvEvent({
    eventType: 'EVENT_TYPE_NATIVE_SCREEN_VIEW',
    jorvClientVersion: payload.jorvClientVersion,
    legacyApplication: payload.application,
    applicationEnvironment: environment,
    ...(commerceObjectIds?.length && {
      commerceObjects: { details: commerceObjectIds.map((gid) => ({ gid })) },
    }),
    viewContext: {
      clientCreatedAt: new Date(view.eventCreatedAt ?? Date.now()).toISOString(),
      ...(eventDetailsSensitive && { extraMetadata: eventDetailsSensitive }),
      ...(experimentVariationIds && { experimentVariationIds }),
    },
  });
}

function createJorvInteractionPayload(
  interaction: TrackedInteraction,
  { jorv, environment, application }: Setting,
) {
  const { payload } = jorv.convertInteractionToEventParams(interaction);
  const { eventDetailsSensitive, experimentVariationIds } = payload;
  return createProtoJorvEvent({
    eventType: 'EVENT_TYPE_NATIVE_INTERACTION',
    legacyApplication: application.name,
    applicationEnvironment: environment,
    ...(eventDetailsSensitive && { extraMetadata: eventDetailsSensitive }),
    viewContext: {
      clientCreatedAt: new Date(payload.screenViewTimestamp).toISOString(),
      ...(experimentVariationIds && { experimentVariationIds }),
    },
    dataNativeInteraction: {
      kind: getInteractionKindFromType(payload.interactionType),
      elementName: payload.interactionElementName,
      componentType: payload.componentType,
      componentValue: payload.componentValue,
      xCoord: payload.xCoord,
      yCoord: payload.yCoord,
    },
  });
}

export function buildEventPayload(payload: Metadata, setting: Setting): ProtoEvent {
  const tracked: unknown = payload;
  switch (payload[AnalyticsEventPayloadTypeIdentifier]) {
    case AnalyticsEventTrackingType.ScreenView:
      return createJorvScreenViewPayload(tracked as TrackedScreenView, setting);
    case AnalyticsEventTrackingType.Interaction:
      return createJorvInteractionPayload(tracked as TrackedInteraction, setting);
    default:
      return payload;
  }
}

/*
 * Turns screen views and interactions into events and hands them to one listener, synchronously.
 * The link between the two kinds is a map from a screen's name to its latest view: a view writes
 * its entry, and an interaction reads it. A screen therefore has to be tracked before any
 * interaction on it. Experiments and the viewport are kept as current values and copied into each
 * view when it is tracked.
 */
import { uuid } from '@ledgora/platform';
import type { Metadata } from '../core/events';
import { AnalyticsEventTrackingType } from './payloadNames';
import {
  commerceObjectIdsFromScreenParams,
  webViewPathFromScreenParams,
  webViewUrlFromScreenParams,
} from './screenParams';

/**
 * Sent with screen views only; an interaction leads to it through its pageViewToken.
 */
export const JorvClientVersion = '2.3.0';

export interface JorvScreenView {
  screenName: string;
  manifestRouteId?: string;
  eventDetailsSensitive?: string;
  screenParams?: Metadata;
  /** In milliseconds since 1970; now when left out. */
  eventCreatedAt?: number;
}

export interface JorvInteraction {
  screenName: string;
  componentType: string;
  interactionType: string;
  eventDetailsSensitive?: string;
  xCoordinate?: number;
  yCoordinate?: number;
  trackingName?: string;
  componentValue?: string;
}

/**
 * Derived from the two converting methods, so a change to a payload there also changes what
 * listeners receive.
 */
export type JorvEvent =
  | ReturnType<JorvClient['convertScreenViewToEventParams']>
  | ReturnType<JorvClient['convertInteractionToEventParams']>;

export interface JorvEventListener {
  onEvent(event: JorvEvent): void;
  onError(failure: { type: JorvEvent['type']; error: unknown }): void;
}

/**
 * What later calls need from a view. An interaction copies the token, the time and the
 * experiments; the message id is only for screenViewJorvMessageId.
 */
interface ScreenViewData {
  screenViewToken: string;
  screenViewTimestamp: number;
  jorvMessageId: string;
  experimentVariationIds?: readonly string[];
}

/**
 * Creates events for the screens that the user visits, and for their interactions there. Each
 * interaction refers to the latest view of its screen. The listener has to send the events.
 */
export class JorvClient {
  private readonly application: string;
  private readonly platform: string;
  private readonly applicationVersion: string;
  /**
   * Keyed by the screen's name, so a new view of the same screen replaces the old one. Entries are
   * never removed, and an interaction can still refer to a screen that was left long ago.
   */
  private readonly screenViewData = new Map<string, ScreenViewData>();
  private experimentVariationIds?: readonly string[];
  private viewportWidth?: number;
  private viewportHeight?: number;
  private eventListener?: JorvEventListener;

  constructor(options: { application: string; platform: string; applicationVersion: string }) {
    this.application = options.application;
    this.platform = options.platform;
    this.applicationVersion = options.applicationVersion;
  }

  trackScreenView(view: JorvScreenView) {
    const event = this.convertScreenViewToEventParams(view);
    // Without a listener the event is dropped, but the view has been remembered, so interactions
    // work once a listener is set. An exception from the listener reaches the caller.
    this.eventListener?.onEvent(event);
  }

  trackInteraction(interaction: JorvInteraction) {
    // Covers the listener's onEvent as well as the conversion, so an exception from either goes to
    // onError and not to the code that handles the user's press.
    try {
      const event = this.convertInteractionToEventParams(interaction);
      this.eventListener?.onEvent(event);
    } catch (error) {
      this.eventListener?.onError({ type: AnalyticsEventTrackingType.Interaction, error });
    }
  }

  /** Also remembers the view, since later interactions refer to it. */
  convertScreenViewToEventParams(view: JorvScreenView) {
    const { screenName, manifestRouteId, eventDetailsSensitive, screenParams } = view;
    // Two ids, since they have different uses: this one belongs to the event, while pageViewToken
    // stands for the view and is repeated in its interactions.
    const jorvMessageId = uuid();
    const pageViewToken = uuid();
    // Stored with the view, so that its interactions report the experiments of that moment even if
    // setExperiments is called in between.
    const { experimentVariationIds } = this;
    // The time is kept only here. It isn't in the view's own payload, but comes back as
    // screenViewTimestamp in interactions. A given time of 0 is kept, since only a missing one is
    // replaced by the current time.
    this.screenViewData.set(screenName, {
      screenViewToken: pageViewToken,
      screenViewTimestamp: view.eventCreatedAt ?? Date.now(),
      jorvMessageId,
      experimentVariationIds,
    });
    return {
      type: AnalyticsEventTrackingType.ScreenView,
      payload: {
        jorvClientVersion: JorvClientVersion,
        application: this.application,
        applicationVersion: this.applicationVersion,
        platform: this.platform,
        eventDetailsSensitive,
        screenName,
        manifestRouteId,
        jorvMessageId,
        pageViewToken,
        experimentVariationIds,
        commerceObjectIds: commerceObjectIdsFromScreenParams({ screenParams }),
        webviewUrl: webViewUrlFromScreenParams(screenParams),
        webviewPath: webViewPathFromScreenParams(screenParams),
        viewPortHeight: this.viewportHeight,
        viewPortWidth: this.viewportWidth,
      },
    };
  }

  /**
   * Throws when the screen has no view yet, because the event would lack its pageViewToken.
   * trackInteraction reports this to the listener; a direct caller has to catch it.
   */
  convertInteractionToEventParams(interaction: JorvInteraction) {
    const { screenName, trackingName } = interaction;
    const view = this.screenViewData.get(screenName);
    if (!view)
      throw new Error(
        `Screen view token not found for screen name: ${screenName}. Tracking name: ${trackingName}.`,
      );
    return {
      type: AnalyticsEventTrackingType.Interaction,
      payload: {
        jorvMessageId: uuid(),
        componentType: interaction.componentType,
        interactionType: interaction.interactionType,
        eventDetailsSensitive: interaction.eventDetailsSensitive,
        experimentVariationIds: view.experimentVariationIds,
        xCoord: interaction.xCoordinate,
        yCoord: interaction.yCoordinate,
        pageViewToken: view.screenViewToken,
        interactionElementName: trackingName,
        componentValue: interaction.componentValue,
        screenViewTimestamp: view.screenViewTimestamp,
      },
    };
  }

  /**
   * Undefined until the screen has been tracked. The same holds for screenViewToken.
   */
  screenViewJorvMessageId(screenName: string) {
    return this.screenViewData.get(screenName)?.jorvMessageId;
  }

  screenViewToken(screenName: string) {
    return this.screenViewData.get(screenName)?.screenViewToken;
  }

  /** Applies to the screen views that follow. */
  setExperiments(experimentVariationIds: readonly string[]) {
    this.experimentVariationIds = experimentVariationIds;
  }

  setViewport({ width, height }: { width: number; height: number }) {
    // Payloads contain whole numbers: a width of 390.9 becomes 390. Views that were tracked
    // earlier keep the size they had.
    this.viewportWidth = Math.floor(width);
    this.viewportHeight = Math.floor(height);
  }

  setEventListener(listener: JorvEventListener) {
    // There is only one listener; a second call replaces the first.
    this.eventListener = listener;
  }
}

import { CurrencyCode } from '@ledgora/i18n';
import {
  anyOf,
  callback,
  type Fields,
  flag,
  list,
  number,
  object,
  oneOf,
  optional,
  optionals,
  orNull,
  promise,
  type Schema,
  text,
} from './schema';

export enum BarcodeLookupError {
  NotFound = 'notFound',
  Duplicate = 'duplicate',
  NotInTransfer = 'notInTransfer',
  NotInShipment = 'notInShipment',
  Server = 'server',
}
export enum QuantityError {
  Exceeded = 'exceeded',
}

export const resourceTypeSchema = object({
  id: text,
  ...optionals(flag, 'isVisuallyNested', 'loading', 'selectable', 'disabled', 'checkbox'),
});
const selectionFields = { id: text, item: resourceTypeSchema, isPartialSelection: flag };
export const resourcePickerSelectionSchema: Schema = object({
  ...selectionFields,
  // Nested to any depth.
  get nestedSelection(): Schema {
    return optional(list(resourcePickerSelectionSchema));
  },
});

export const mediaStatusSchema = oneOf('processing', 'ready', 'failed');
export const mediaErrorSchema = object(optionals(text, 'message', 'code'));
export const mediaSchema = object({
  preuploadUUID: text,
  url: text,
  type: oneOf('image', 'video', 'model3d', 'genericFile', 'youtube', 'vimeo'),
  status: mediaStatusSchema,
  ...optionals(text, 'remoteId', 'displayName', 'baseUrl', 'thumbnailUrl', 'altText', 'mimeType'),
  ...optionals(text, 'createdAt', 'resourceUrl', 'originalUrl'),
  ...optionals(number, 'originalFileSize', 'duration'),
  mediaErrors: optional(list(mediaErrorSchema)),
  isUnsavedFile: optional(flag),
});

const cancelled = object({ kind: oneOf('cancel') });
export const TapToPayPaymentResultSchema = anyOf(
  object({ kind: oneOf('success'), orderId: text }),
  object({ kind: oneOf('error'), message: text, fields: optional(list(text)) }),
  cancelled,
);
export const CardPresentRefundResultSchema = anyOf(
  object({ kind: oneOf('success'), refundId: text }),
  object({ kind: oneOf('error'), message: text, code: optional(text) }),
  cancelled,
);

const customerItem = (own: Fields) => object({ ...resourceTypeSchema.fields, ...own });
const customerSelection = object({
  ...selectionFields,
  item: customerItem({ hasCompany: flag }),
  nestedSelection: optional(
    list(object({ ...selectionFields, item: customerItem({ customerContactId: text }) })),
  ),
});
export const stableSingleSelectCustomerPickerSchema = object({
  canSelectNested: flag,
  onClose: callback([list(customerSelection)]),
});

export const stableAddToWalletSchema = object({ cardId: text });

const variant = object({
  id: text,
  barcode: text,
  productTitle: text,
  imageSrc: text,
  imageAltText: text,
  inventoryItemId: text,
  ...optionals(text, 'title', 'workflowReferenceId'),
  ...optionals(number, 'expectedQuantity', 'workflowQuantity'),
});
const scanError = oneOf(...Object.values(BarcodeLookupError), ...Object.values(QuantityError));
const scan = object({
  barcode: text,
  quantity: number,
  variant: optional(variant),
  error: optional(scanError),
});
const resolvedScan = object({ ...scan.fields, variant });
export const stableCameraBarcodeScannerSchema = object({
  onBarcodeScanned: callback(
    [text],
    promise(anyOf(object({ variant }), object({ error: scanError }))),
  ),
  onDone: callback([list(scan)]),
  existingScans: list(scan),
  getWorkflowText: optional(callback([resolvedScan], promise(optional(text)))),
  getWorkflowQuantity: optional(callback([resolvedScan], promise(optional(number)))),
  canOvercount: flag,
  workflowType: optional(oneOf('adding', 'picking', 'receiving', 'selling')),
});

export const stableCardPresentRefundSchema = object({
  paymentIntentId: text,
  refundAmount: text,
  currency: text,
  onFinish: callback([CardPresentRefundResultSchema]),
});

const checkFace = oneOf('front', 'back');
export const stableCheckCaptureSchema = object({
  onImageCaptured: callback([object({ image: text, checkFace })]),
  checkFace,
});

const place = ['country', 'companyLocationId', 'locationId'];
export const stableProductPickerSchema = object({
  ...optionals(text, 'title', 'initialQuery'),
  canMultiSelect: flag,
  canSelectNested: flag,
  selectedProducts: list(resourcePickerSelectionSchema),
  onClose: callback([list(resourcePickerSelectionSchema)]),
  ...optionals(flag, 'singlePickMode', 'showOrderEditEligibilityWarning'),
  ...optionals(flag, 'showArchived', 'showDrafts', 'showUnlisted'),
  contextualPricingContext: optional(
    object(optionals(orNull(text), ...place, 'marketId', 'presentmentCurrencyCode', 'orderId')),
  ),
  contextualPublicationContext: optional(
    object(optionals(orNull(text), ...place, 'appId', 'channelPublicationId')),
  ),
});

export const stableTapToPaySchema = object({
  draftOrderId: text,
  amount: text,
  currencyCode: oneOf(...Object.values(CurrencyCode)),
  onFinish: callback([TapToPayPaymentResultSchema]),
});
export const stableTapToPayOverviewSchema = object({
  updateTapToPayStatus: optional(callback([text])),
  source: optional(text),
});

export const stableTagSelectionPickerSchema = object({
  title: text,
  initialSelectedTags: list(text),
  onFetchAllTags: callback([text, optional(text)], promise(list(text))),
  enabledSortTypes: optional(list(object({ value: text, label: text }))),
  onSave: callback([list(text)]),
  onClose: callback([]),
  editable: flag,
});

export const stableFileEditorWebViewSchema = object({
  url: text,
  onFileAdded: optional(callback([text, optional(text)])),
  onEditComplete: optional(callback([text])),
  onClose: optional(callback([])),
});
export const stableFilePickerSchema = object({
  title: optional(text),
  allowedFileTypes: optional(list(oneOf('IMAGE'))),
  availableMultiSelectMedia: optional(number),
  selectedFiles: optional(list(mediaSchema)),
  canMultiSelect: optional(flag),
  onClose: callback([orNull(list(mediaSchema))]),
});

/** The parameters that a page passes when it opens a screen of the app. This app has none of these screens yet. */
export const screenSchemas = {
  StableSingleSelectCustomerPicker: stableSingleSelectCustomerPickerSchema,
  StableAddToWallet: stableAddToWalletSchema,
  StableCameraBarcodeScanner: stableCameraBarcodeScannerSchema,
  StableCardPresentRefund: stableCardPresentRefundSchema,
  StableCheckCapture: stableCheckCaptureSchema,
  StableProductPicker: stableProductPickerSchema,
  StableTapToPay: stableTapToPaySchema,
  StableTapToPayOverview: stableTapToPayOverviewSchema,
  StableTagSelectionPicker: stableTagSelectionPickerSchema,
  StableFileEditorWebView: stableFileEditorWebViewSchema,
  StableFilePicker: stableFilePickerSchema,
};
export const STABLE_SCREENS_KEYS = Object.keys(screenSchemas) as (keyof typeof screenSchemas)[];

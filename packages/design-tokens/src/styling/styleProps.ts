/** The style properties that boxes and texts take beside `style`, and the group that holds their keys. */
export const spacingProps = {
  margin: 'spacing',
  marginHorizontal: 'spacing',
  marginVertical: 'spacing',
  marginTop: 'spacing',
  marginBottom: 'spacing',
  marginLeft: 'spacing',
  marginRight: 'spacing',
  marginStart: 'spacing',
  marginEnd: 'spacing',
  padding: 'spacing',
  paddingHorizontal: 'spacing',
  paddingVertical: 'spacing',
  paddingTop: 'spacing',
  paddingBottom: 'spacing',
  paddingLeft: 'spacing',
  paddingRight: 'spacing',
  paddingStart: 'spacing',
  paddingEnd: 'spacing',
  gap: 'spacing',
  rowGap: 'spacing',
  columnGap: 'spacing',
} as const;

export const colorProps = {
  backgroundColor: 'colors',
  borderColor: 'colors',
  borderTopColor: 'colors',
  borderBottomColor: 'colors',
  borderLeftColor: 'colors',
  borderRightColor: 'colors',
} as const;

export const radiusProps = {
  borderRadius: 'borderRadii',
  borderTopLeftRadius: 'borderRadii',
  borderTopRightRadius: 'borderRadii',
  borderBottomLeftRadius: 'borderRadii',
  borderBottomRightRadius: 'borderRadii',
} as const;

export const borderWidthProps = {
  borderWidth: 'borderWidth',
  borderTopWidth: 'borderWidth',
  borderBottomWidth: 'borderWidth',
  borderLeftWidth: 'borderWidth',
  borderRightWidth: 'borderWidth',
} as const;

/** Used as they are. "length" marks those whose numbers are often measured or animated. */
export const layoutProps = {
  display: 'plain',
  flex: 'plain',
  flexBasis: 'length',
  flexDirection: 'plain',
  flexGrow: 'plain',
  flexShrink: 'plain',
  flexWrap: 'plain',
  alignContent: 'plain',
  alignItems: 'plain',
  alignSelf: 'plain',
  justifyContent: 'plain',
  position: 'plain',
  top: 'length',
  right: 'length',
  bottom: 'length',
  left: 'length',
  start: 'length',
  end: 'length',
  width: 'length',
  height: 'length',
  minWidth: 'length',
  minHeight: 'length',
  maxWidth: 'length',
  maxHeight: 'length',
  aspectRatio: 'length',
  overflow: 'plain',
  opacity: 'length',
  zIndex: 'plain',
  borderStyle: 'plain',
  borderCurve: 'plain',
} as const;

export const typeProps = {
  fontFamily: 'plain',
  fontSize: 'plain',
  fontStyle: 'plain',
  fontVariant: 'plain',
  fontWeight: 'plain',
  includeFontPadding: 'plain',
  letterSpacing: 'plain',
  lineHeight: 'plain',
  textAlign: 'plain',
  textAlignVertical: 'plain',
  textDecorationLine: 'plain',
  textTransform: 'plain',
} as const;

/** Where a property's value comes from: a group of the theme, or the property itself. */
export type Source =
  'spacing' | 'colors' | 'borderRadii' | 'borderWidth' | 'variant' | 'plain' | 'length';
export type Sources = Readonly<Record<string, Source | undefined>>;

export const boxSources: Sources = {
  ...spacingProps,
  ...colorProps,
  ...radiusProps,
  ...borderWidthProps,
  ...layoutProps,
};
export const textSources: Sources = {
  ...boxSources,
  ...typeProps,
  color: 'colors',
  variant: 'variant',
};

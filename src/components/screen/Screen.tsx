import { Box, SafeAreaView } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRegisterFixedFoot, useSideInsets, useTabBarDimensions } from '#components/screen-state';
import { ProgressiveFade, valtrioScreenFade } from './ProgressiveFade';
import { HEADER_ROW_HEIGHT } from './ScreenHeader';

const HeaderHeightContext = createContext(0);
const FooterHeightContext = createContext(0);

/** The heights of the header and the footer, which the content adds as padding. */
export const useScreenHeaderHeight = () => useContext(HeaderHeightContext);
export const useScreenFooterHeight = () => useContext(FooterHeightContext);

const sides = ['left', 'right'] as const;

export interface ScreenProps {
  header?: ReactNode;
  footer?: ReactNode;
  footerFade?: 'none' | 'blur' | 'scrim';
  surface?: ColorKey;
  edges?: readonly ('top' | 'bottom' | 'left' | 'right')[];
  children?: ReactNode;
}

/**
 * A page whose content scrolls under a floating header and footer. The kit's `Screen` has neither.
 */
export function Screen({
  header,
  footer,
  footerFade = 'none',
  surface = 'bg',
  edges = sides,
  children,
}: ScreenProps) {
  const { colors } = useValtrioTheme();
  const { top, bottom } = useSafeAreaInsets();
  const sideInsets = useSideInsets();
  const { reservedHeight } = useTabBarDimensions();
  const [headerHeight, setHeaderHeight] = useState(header ? top + HEADER_ROW_HEIGHT : 0);
  const [measuredFooter, setMeasuredFooter] = useState(0);

  const hasFade = footerFade !== 'none';
  // Without a footer the tab bar draws the fade.
  const footerHeight = footer ? measuredFooter : hasFade ? reservedHeight : 0;
  useRegisterFixedFoot(footer ? measuredFooter : 0);
  const fadeHeight = footer ? measuredFooter + valtrioScreenFade.tail : reservedHeight;

  return (
    <HeaderHeightContext value={headerHeight}>
      <FooterHeightContext value={footerHeight}>
        <Box flex={1}>
          {header && (
            <Box
              testID="screen-header-container"
              position="absolute"
              top={0}
              left={0}
              right={0}
              zIndex={1}
              style={{ pointerEvents: 'box-none', ...sideInsets }}
              onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
            >
              <Box
                position="absolute"
                top={0}
                left={0}
                right={0}
                bottom={-valtrioScreenFade.tail}
                style={{ pointerEvents: 'none' }}
              >
                <ProgressiveFade edge="top" color={surface} />
              </Box>
              {header}
            </Box>
          )}
          <SafeAreaView edges={edges} style={{ backgroundColor: colors[surface] }}>
            {children}
          </SafeAreaView>
          <Box
            testID="screen-footer-container"
            position="absolute"
            bottom={0}
            left={0}
            right={0}
            style={{ pointerEvents: 'box-none', ...sideInsets }}
            onLayout={({ nativeEvent }) => setMeasuredFooter(nativeEvent.layout.height)}
          >
            {hasFade && (
              <Box
                testID="screen-footer-fade"
                position="absolute"
                bottom={0}
                left={0}
                right={0}
                height={fadeHeight}
                style={{ pointerEvents: 'none' }}
              >
                <ProgressiveFade
                  edge="bottom"
                  variant={footerFade === 'blur' ? 'blur' : 'scrim'}
                  color={surface}
                />
              </Box>
            )}
            {footer && (
              <Box style={{ paddingBottom: bottom }}>
                {!hasFade && (
                  // Without this background the content would be visible below the footer's
                  // buttons.
                  <Box
                    position="absolute"
                    bottom={0}
                    left={0}
                    right={0}
                    height={bottom}
                    backgroundColor={surface}
                    style={{ pointerEvents: 'none' }}
                  />
                )}
                {footer}
              </Box>
            )}
          </Box>
        </Box>
      </FooterHeightContext>
    </HeaderHeightContext>
  );
}

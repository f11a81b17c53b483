import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View, type ViewStyle } from 'react-native';
import type { OpenPage } from './open-document.web';
import type { PdfViewProps } from './types';
import { useMousePan } from './use-mouse-pan.web';

const GAP = 12;

export function PdfView({ file, accessibilityLabel, zoom = 1, onLoad, onError, style }: PdfViewProps) {
  const [pages, setPages] = useState<OpenPage[]>([]);
  const [width, setWidth] = useState(0);
  const scroller = useRef<ScrollViewInstance>(null);
  useMousePan(scroller);
  const loaded = useEffectEvent((pageCount: number) => onLoad?.(pageCount));
  const failed = useEffectEvent((error: unknown) => onError?.(error));

  useEffect(() => {
    const open = new AbortController();
    loadPages(file.uri, open.signal).then(
      (opened) => {
        if (open.signal.aborted) return;
        setPages(opened);
        loaded(opened.length);
      },
      (error) => open.signal.aborted || failed(error),
    );
    return () => {
      open.abort();
      setPages([]);
    };
  }, [file.uri]);

  return (
    <ScrollView
      ref={scroller}
      role="document"
      aria-label={accessibilityLabel}
      tabIndex={0}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.scroller, style]}
    >
      <View style={[styles.pages, { width: `${zoom * 100}%` }]}>
        {pages.map((page) => (
          <Page key={page.number} page={page} pixelWidth={Math.round(width * zoom * Math.max(2, devicePixelRatio))} />
        ))}
      </View>
    </ScrollView>
  );
}

const loadPages = async (uri: string, signal: AbortSignal) =>
  (await import('./open-document.web')).openDocument(uri, signal);

function Page({ page, pixelWidth }: { page: OpenPage; pixelWidth: number }) {
  const sheet = useRef<HTMLElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const [isVisible, setVisible] = useState(false);

  // Only pages in sight hold a bitmap; a long lease would otherwise take hundreds of megabytes.
  useEffect(() => {
    const observer = new IntersectionObserver((entries) => setVisible(entries.at(-1)?.isIntersecting ?? false));
    if (sheet.current) observer.observe(sheet.current);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    if (isVisible && canvas.current && pixelWidth > 0) return page.draw(canvas.current, pixelWidth);
  }, [isVisible, page, pixelWidth]);

  return (
    <section ref={sheet} aria-label={`Page ${page.number}`} style={{ ...paper, aspectRatio: page.aspectRatio }}>
      {isVisible && <canvas key={pixelWidth} ref={canvas} style={drawing} />}
      {page.runs.map(({ text, left, top, size }, index) => (
        <span
          key={index}
          style={{ ...selectableText, left: `${left * 100}cqw`, top: `${top * 100}cqw`, fontSize: `${size * 100}cqw` }}
        >
          {text}{' '}
        </span>
      ))}
    </section>
  );
}

const paper: CSSProperties = {
  position: 'relative',
  containerType: 'inline-size',
  overflow: 'hidden',
  background: '#fff',
  borderRadius: 4,
  boxShadow: '0 1px 4px #0003',
};
const drawing: CSSProperties = { position: 'absolute', width: '100%', height: '100%' };

/** Lies invisibly over the drawing, for screen readers, search and copying. */
const selectableText: CSSProperties = {
  position: 'absolute',
  fontFamily: 'Helvetica, Arial, sans-serif',
  lineHeight: 1,
  whiteSpace: 'pre',
  color: '#000',
  WebkitTextFillColor: 'transparent',
};

const styles = StyleSheet.create({
  scroller: { flex: 1, overflowX: 'auto' } as ViewStyle,
  pages: { padding: GAP, gap: GAP },
});

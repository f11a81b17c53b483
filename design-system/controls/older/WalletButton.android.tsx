import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { Touchable } from './Touchable';
import type { AddToMobileWalletProps } from './wallet-button-props';

export function WalletButton({ onPress, disabled, height, resizeMode, style }: AddToMobileWalletProps) {
  return (
    <View style={[styles.place, style]}>
      <Touchable onPress={onPress} disabled={disabled} aria-label="Add to phone wallet">
        <Image
          source={require('./assets/add-to-google-pay.png')}
          style={{ width: 112, height }}
          contentFit={resizeMode}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({ place: { alignItems: 'center', justifyContent: 'center' } });

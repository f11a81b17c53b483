import { StyleSheet } from 'react-native';

/** The older kit's toast, dialog and progress views. */
export const olderToastStyles = StyleSheet.create({
  modalContainer: { ...StyleSheet.absoluteFill, flex: 1, alignItems: 'center', justifyContent: 'center' },
  toastContainer: {
    position: 'absolute',
    alignSelf: 'center',
    shadowColor: 'rgba(0, 0, 0, 0.12)',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 16,
  },
  toast: { flexDirection: 'row', justifyContent: 'space-around', borderRadius: 10 },
  toastButton: {
    width: 80,
    height: 37,
    paddingHorizontal: 0,
    marginLeft: 15,
    backgroundColor: 'rgba(0, 0, 0, 0.04)',
  },
  dialogContainer: { ...StyleSheet.absoluteFill, padding: 20, borderRadius: 10, alignItems: 'center' },
  title: { fontSize: 18, marginVertical: 15 },
  message: { fontSize: 16, marginBottom: 20, textAlign: 'center' },
  buttonContainer: { width: '100%', alignItems: 'center', bottom: 40 },
  absolute: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  progressBarContainer: {
    height: 14,
    borderRadius: 4,
    borderWidth: 1.5,
    overflow: 'hidden',
    marginBottom: 10,
    width: '50%',
    padding: 1,
  },
  progressBar: { height: '100%', borderRadius: 2 },
});

/** What one publication may carry, in photos and characters. The local server applies it too. */
export const photoLimits = {
  perItem: 4,
  photoLength: 700_000,
  totalLength: 8_000_000,
  nameLength: 80,
  descLength: 200,
};

export const publicPhotoPattern = /^data:image\/(jpe?g|png|webp|gif);base64,[a-z0-9+/=\s]+$/i;

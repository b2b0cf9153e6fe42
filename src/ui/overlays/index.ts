import { overlays } from '@/platform/feedback'

Object.assign(overlays, {
  Cropper: () => import('./Cropper.vue'),
  Payment: () => import('./Payment.vue'),
  Scanner: () => import('./Scanner.vue'),
  ShareGuide: () => import('./ShareGuide.vue'),
  SharePreview: () => import('./SharePreview.vue'),
  SignIn: () => import('./SignIn.vue'),
} satisfies typeof overlays)

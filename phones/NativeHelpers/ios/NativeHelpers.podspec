Pod::Spec.new do |s|
  s.name = 'NativeHelpers'
  s.version = '1.0.0'
  s.summary = 'Native functions that no library provides'
  s.homepage = 'https://www.vornix.example'
  s.author = 'Vornix'
  s.license = 'Proprietary'
  s.source = { git: '' }
  s.platforms = { ios: '16.4' }
  s.swift_version = '5.9'
  s.static_framework = true
  s.source_files = '*.swift'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
  s.dependency 'ExpoModulesCore'
end
